import { useSelector } from '@/Store/hooks';
import { LANGUAGE_CURRENT } from './LanguageConstants';

/** For pictures that hold letters; texts come through `useTranslate`. */
export const useIsTraditionalChinese = () =>
  useSelector(({ language }) => language.current === LANGUAGE_CURRENT.TW);
