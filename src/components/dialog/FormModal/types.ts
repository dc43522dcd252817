import type { APICall } from '@/api/createAPI'
import type { Field } from '../../form/FormItems/fields'
import type { AlertModalConfig } from '../AlertModal/types'

/** A text with photos, as reasons and remarks are stored */
export interface Note<Image = unknown> {
  content: string
  imageList: Image[]
}

/** Rows that depend on what has been entered are given as a function. */
type Fields<State> = readonly Field<NoInfer<State>>[] | ((state: State) => readonly Field<NoInfer<State>>[])

export interface FormModalConfig<State extends object, Answer> extends AlertModalConfig<State, Answer> {
  /** Edited in place: give a copy of what a cancel must leave alone. */
  state: State
  fields: Fields<State>
}

export interface NoteSettings<Image> {
  /** Stores each photo as it is chosen. "local" keeps their paths for the write; without this there are no photos. */
  upload?: APICall<never, Image | Image[]> | 'local'
  placeholder?: string
}

/** It begins empty, unless a `state` is given. */
export interface NoteModalConfig<Image, Answer> extends AlertModalConfig<Note<Image>, Answer>, NoteSettings<Image> {}
