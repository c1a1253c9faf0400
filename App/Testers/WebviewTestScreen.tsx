/*
 * Keeps one typed URL and offers two ways to open it: the `WebView` route, which receives it as a
 * parameter, or `openInAppBrowser`. Both buttons share the check for an empty field.
 */
import { useState } from 'react';
import { useTranslate } from '@/I18n/translator';
import { useNavigation } from '@/Navigation/useNavigation';
import { openInAppBrowser } from '@/Web';
import { DebugButton } from './DebugButton';
import { LabeledTextInput } from './LabeledTextInput';
import { TesterScreen } from './TesterScreen';
import { useSuccessToast } from './useSuccessToast';

/** Opens any URL in the app's WebView or in the in-app browser. */
export function WebviewTestScreen() {
  const t = useTranslate();
  const showToast = useSuccessToast();
  const { navigate } = useNavigation();
  const [url, setUrl] = useState('');
  // Wraps `open` in a press handler instead of calling it, so the check runs on the press and not
  // during rendering. With `''`, the press shows the toast and `open` is never called.
  const requireUrl = (open: () => void) => () => {
    if (url) open();
    else showToast('debug.debugModeWebviewAlertMessage');
  };
  return (
    <TesterScreen>
      <LabeledTextInput label={t('debug.debugModeWebviewInput')} value={url} onChange={setUrl} />
      <DebugButton
        title={t('debug.debugModeWebviewTestBtn')}
        onPress={requireUrl(() => navigate('WebView', { url }))}
      />
      <DebugButton
        title={t('debug.debugModeWebviewTestBtnNative')}
        onPress={requireUrl(() => void openInAppBrowser(url, true))}
      />
    </TesterScreen>
  );
}
