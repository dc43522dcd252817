/** A message of the push service, as the server also lists it. `info` holds the fields of the record it reports. */
export interface PushMessage {
  id: string
  messageType?: { id: string }
  sendType?: { id: string }
  read?: boolean
  inTime?: string | number
  info?: { title?: string; body?: string; [field: string]: unknown }
  time?: number
  serviceStaff?: { name?: string; phone?: string }
}

/** How a push message is shown: its title, its lines, and the page that a tap opens. */
export interface PushMessageContent {
  url?: string
  title: string
  rows: { title: string; value?: string | number; valueClass?: 'text-green' | 'text-red' }[]
}
