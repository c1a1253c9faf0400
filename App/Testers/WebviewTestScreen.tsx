import { useState } from 'react';
import { useTranslate } from '@/I18n/translator';
import { useNavigation } from '@/Navigation/useNavigation';
import { openInAppBrowser } from '@/Web';
import { DebugButton } from './DebugButton';
import { Field } from './Field';
import { TesterScreen } from './TesterScreen';
import { useTell } from './useTell';

/** Opens any page. */
export function WebviewTestScreen() {
  const t = useTranslate();
  const tell = useTell();
  const { navigate } = useNavigation();
  const [url, setUrl] = useState('');
  const opening = (open: () => void) => () => {
    if (url) open();
    else tell('debug.debugModeWebviewAlertMessage');
  };
  return (
    <TesterScreen>
      <Field label={t('debug.debugModeWebviewInput')} value={url} onChange={setUrl} />
      <DebugButton
        title={t('debug.debugModeWebviewTestBtn')}
        onPress={opening(() => navigate('WebView', { url }))}
      />
      <DebugButton
        title={t('debug.debugModeWebviewTestBtnNative')}
        onPress={opening(() => void openInAppBrowser(url, true))}
      />
    </TesterScreen>
  );
}
