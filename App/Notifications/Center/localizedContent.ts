import { getLocale } from '@/I18n/translator';

/** The same in several languages, by their names. */
export type LocaleMap<Content> = Readonly<Record<string, Content>>;

/** What is there in the reader's own language counts, also when it is empty. */
export const localizedContent = <Content>(map: LocaleMap<Content>): Content | undefined =>
  map[getLocale() in map ? getLocale() : 'zh_hk'];
