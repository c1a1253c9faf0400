import { useSelector } from '@/Store/hooks';
import { LANGUAGE_CURRENT } from './LanguageConstants';

/** Use it to select images that contain text. For texts, use `useTranslate`. */
export const useIsTraditionalChinese = () =>
  useSelector(({ language }) => language.current === LANGUAGE_CURRENT.TW);
