// The Chinese voices that an iPhone may have.

const dialects = {
  mandarin: '普通话',
  mandarinNorthEast: '东北话',
  shaanxiese: '陕西话',
  shanghainese: '上海话',
  sichuanese: '四川话',
  cantoneseHK: '广东话（香港）',
  mandarinTW: '台湾话',
}

const beforeIOS16 = {
  unavailable: '需要低于iOS 16',
  downloadManual: '请在 [设置 - 通用 - 辅助功能 - 声音 - 声音 - 中文] 中下载您所需要的语音后重启应用',
}
const iOS16 = {
  unavailable: '需要iOS 16',
  downloadManual: '请在 [设置 - 辅助功能 - 朗读内容 - 声音 - 中文/上海话] 中下载您所需要的语音后重启应用',
}

/** Best first, each with what it adds to the voice's name */
const qualities = [
  ['premium', '（高音质）'],
  ['enhanced', '（优化音质）'],
  ['plain', ''],
] as const

type Identifiers = Partial<Record<(typeof qualities)[number][0], string>>

function group(name: string, dialect: keyof typeof dialects, text: typeof iOS16, identifiers: Identifiers) {
  const list = qualities.flatMap(([quality, note]) => {
    const identifier = identifiers[quality]
    return identifier ? [{ name: name + note, identifier }] : []
  })
  return { name, language: dialects[dialect], text, list }
}

export const catalogue = [
  group('婷婷', 'mandarin', beforeIOS16, {
    enhanced: 'com.apple.ttsbundle.Ting-Ting-premium',
    plain: 'com.apple.ttsbundle.Ting-Ting-compact',
  }),
  group('语舒', 'mandarin', beforeIOS16, {
    enhanced: 'com.apple.ttsbundle.siri_female_zh-CN_premium',
    plain: 'com.apple.ttsbundle.siri_female_zh-CN_compact',
  }),
  group('李牧', 'mandarin', beforeIOS16, { plain: 'com.apple.ttsbundle.siri_male_zh-CN_compact' }),
  group('善怡', 'cantoneseHK', beforeIOS16, {
    enhanced: 'com.apple.ttsbundle.Sin-Ji-premium',
    plain: 'com.apple.ttsbundle.Sin-Ji-compact',
  }),
  group('美嘉', 'mandarinTW', beforeIOS16, {
    enhanced: 'com.apple.ttsbundle.Mei-Jia-premium',
    plain: 'com.apple.ttsbundle.Mei-Jia-compact',
  }),
  group('婷婷', 'mandarin', iOS16, {
    enhanced: 'com.apple.voice.enhanced.zh-CN.Tingting',
    plain: 'com.apple.voice.compact.zh-CN.Tingting',
  }),
  group('李牧', 'mandarin', iOS16, { plain: 'com.apple.ttsbundle.siri_Li-mu_zh-CN_compact' }),
  group('莉莉', 'mandarin', iOS16, {
    premium: 'com.apple.voice.premium.zh-CN.Lili',
    enhanced: 'com.apple.voice.enhanced.zh-CN.Lili',
    plain: 'com.apple.voice.compact.zh-CN.Lili',
  }),
  group('黎潋', 'mandarin', iOS16, { premium: 'com.apple.voice.premium.zh-CN.Lilian' }),
  group('理生', 'mandarin', iOS16, { enhanced: 'com.apple.voice.enhanced.zh-CN.Lisheng' }),
  group('彬彬', 'mandarin', iOS16, {
    enhanced: 'com.apple.voice.enhanced.zh-CN.Binbin',
    plain: 'com.apple.voice.compact.zh-CN.Binbin',
  }),
  group('珊珊', 'mandarin', iOS16, { enhanced: 'com.apple.voice.enhanced.zh-CN.Shanshan' }),
  group('田田', 'mandarin', iOS16, {
    enhanced: 'com.apple.voice.enhanced.zh-CN.Tiantian',
    plain: 'com.apple.voice.compact.zh-CN.Tiantian',
  }),
  group('波波', 'mandarin', iOS16, { enhanced: 'com.apple.voice.enhanced.zh-CN.Bobo' }),
  group('语舒', 'mandarin', iOS16, {
    enhanced: 'com.apple.ttsbundle.siri_Yu-shu_zh-CN_premium',
    plain: 'com.apple.ttsbundle.siri_Yu-shu_zh-CN_compact',
  }),
  group('岚岚', 'mandarin', iOS16, { enhanced: 'com.apple.voice.enhanced.zh-CN.Lanlan' }),
  group('瀚', 'mandarin', iOS16, { enhanced: 'com.apple.voice.enhanced.zh-CN.Han' }),
  group('莎莎', 'mandarin', iOS16, { enhanced: 'com.apple.voice.enhanced.zh-CN.Shasha' }),
  group('陶陶', 'mandarin', iOS16, { enhanced: 'com.apple.voice.enhanced.zh-CN.Taotao' }),
  group('冬梅', 'mandarinNorthEast', iOS16, { enhanced: 'com.apple.voice.enhanced.zh-CN-u-sd-cnln.Dongmei' }),
  group('盼盼', 'sichuanese', iOS16, {
    premium: 'com.apple.voice.premium.zh-CN-u-sd-cnsc.Fangfang',
    plain: 'com.apple.voice.compact.zh-CN-u-sd-cnsc.Fangfang',
  }),
  group('浩浩', 'shaanxiese', iOS16, { enhanced: 'com.apple.voice.enhanced.zh-CN-u-sd-cnsn.Haohao' }),
  group('南南', 'shanghainese', iOS16, { enhanced: 'com.apple.voice.enhanced.wuu-CN.Lulu' }),
  group('善怡', 'cantoneseHK', iOS16, {
    premium: 'com.apple.voice.premium.zh-HK.Sinji',
    enhanced: 'com.apple.voice.enhanced.zh-HK.Sinji',
    plain: 'com.apple.voice.compact.zh-HK.Sinji',
  }),
  group('阿成', 'cantoneseHK', iOS16, { enhanced: 'com.apple.voice.enhanced.zh-HK.Aasing' }),
  group('美嘉', 'mandarinTW', iOS16, {
    premium: 'com.apple.voice.premium.zh-TW.Meijia',
    plain: 'com.apple.voice.compact.zh-TW.Meijia',
  }),
]

/** The first that is installed speaks. */
export const voicesByGender = {
  female: [
    'com.apple.ttsbundle.Ting-Ting-premium',
    'com.apple.voice.compact.zh-CN.Tingting',
    'com.apple.ttsbundle.Ting-Ting-compact',
  ],
  male: ['com.apple.ttsbundle.siri_Li-mu_zh-CN_compact', 'com.apple.ttsbundle.siri_male_zh-CN_compact'],
}
