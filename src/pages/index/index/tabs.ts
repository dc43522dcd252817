/** The tabs of the home page with the titles that the page takes from them. */
export const tabTitles = { main: '工作面板', my: '我的' } as const
export type TabType = keyof typeof tabTitles
