import { useSelector } from '@/Store/hooks';
import { LANGUAGE_CURRENT } from './LanguageConstants';

/** Whether the app is in traditional Chinese. Only use it to select images; for texts, use `useTranslate`. */
export const useIsTraditionalChinese = () =>
  useSelector(({ language }) => language.current === LANGUAGE_CURRENT.TW);
