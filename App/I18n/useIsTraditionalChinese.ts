import { useSelector } from '@/Store/hooks';
import { LANGUAGE_CURRENT } from './LanguageConstants';

/** For images that contain text. For texts use `useTranslate`. */
export const useIsTraditionalChinese = () =>
  useSelector(({ language }) => language.current === LANGUAGE_CURRENT.TW);
