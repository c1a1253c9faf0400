/*
 * Tests how device languages map to app languages, and the whole path from a dispatched setting to
 * a re-rendered text.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { getDeviceLocale } from '@/Platform/locale';
import { createAppStore } from '@/Store/createAppStore';
import type { Language } from './LanguageConstants';
import { LanguageActions, LanguageState } from './LanguageRedux';
import { languageSagas } from './LanguageSagas';
import { shouldUpdateSystemLanguage } from './systemLanguage';
import { useTranslate } from './translator';

// The translator asks for the device locale once, on import. "en-US" makes it start in simplified
// Chinese, which the first assertion of the last test relies on.
jest.mock('@/Platform/locale', () => ({ getDeviceLocale: jest.fn(() => 'en-US') }));

test.each<[string, Language]>([
  ['zh-Hant-TW', 'zh-Hant-TW'],
  ['zh-HK', 'zh-Hant-TW'],
  ['zh-TW', 'zh-Hant-TW'],
  ['zh-Hans-CN', 'zh-Hans'],
  ['en-HK', 'zh-Hans'],
])('the device language %s gives %s', (tag, language) => {
  jest.mocked(getDeviceLocale).mockReturnValue(tag);
  // Starting from the opposite language forces an update. Starting from the same one must report
  // none.
  const other = language === 'zh-Hans' ? 'zh-Hant-TW' : 'zh-Hans';
  expect(shouldUpdateSystemLanguage({ current: other })).toEqual({
    isShouldUpdate: true,
    language,
  });
  expect(shouldUpdateSystemLanguage({ current: language })).toEqual({ isShouldUpdate: false });
});

/**
 * Gets its texts without a store provider, because the hook subscribes to the translator itself.
 */
const Title = () => <Text>{useTranslate()('featureContent')}</Text>;

test('visible texts follow the language setting', async () => {
  const { dispatch } = createAppStore({ slices: [LanguageState], sagas: languageSagas });
  await render(<Title />);
  expect(screen.getByText('精选')).toBeTruthy();
  await act(() => void dispatch(LanguageActions.updateCurrentSetting('zh-Hant-TW')));
  expect(screen.getByText('精選')).toBeTruthy();
});
