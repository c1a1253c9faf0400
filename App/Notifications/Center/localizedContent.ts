import { getLocale } from '@/I18n/translator';

/** The same content in several languages. The keys are locales. */
export type LocaleMap<Content> = Readonly<Record<string, Content>>;

/** Returns the content in the app's language, even if it is empty. If that language is missing, uses `zh_hk`. */
export const localizedContent = <Content>(map: LocaleMap<Content>): Content | undefined =>
  map[getLocale() in map ? getLocale() : 'zh_hk'];
