import { getLocale } from '@/I18n/translator';

/** The same content in several languages. The keys are locales. */
export type LocaleMap<Content> = Readonly<Record<string, Content>>;

/** Returns the content in the app's language. If that language is missing, returns the content for `zh_hk`. */
export const localizedContent = <Content>(map: LocaleMap<Content>): Content | undefined =>
  map[getLocale() in map ? getLocale() : 'zh_hk'];
