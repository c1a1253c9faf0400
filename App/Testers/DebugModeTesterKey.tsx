import { useState } from 'react';
import { Keyboard } from 'react-native';
import { AppActions } from '@/Backend/AppRedux';
import { ServiceMenuActions } from '@/Home';
import { useTranslate } from '@/I18n/translator';
import { useDispatch, useSelector } from '@/Store/hooks';
import { DebugButton } from './DebugButton';
import { LabeledTextInput } from './LabeledTextInput';
import { TesterScreen } from './TesterScreen';
import { useSuccessToast } from './useSuccessToast';

export function DebugModeTesterKey() {
  const t = useTranslate();
  const showSuccess = useSuccessToast();
  const dispatch = useDispatch();
  const [testerKey, setTesterKey] = useState(useSelector(({ app }) => app.testerKey) ?? '');
  const clear = () => {
    setTesterKey('');
    dispatch(AppActions.setTesterKey(''));
    showSuccess('debug.debugModeClearTesterKey');
  };
  const save = () => {
    Keyboard.dismiss();
    dispatch(AppActions.setTesterKey(testerKey));
    showSuccess('debug.debugModeSetTesterKey');
  };
  const requestServiceMenu = () => {
    Keyboard.dismiss();
    dispatch(ServiceMenuActions.serviceMenuRequest());
    showSuccess('debug.debugModeRequestServiceMenuSuccess');
  };
  return (
    <TesterScreen>
      <LabeledTextInput
        label={t('debug.debugModeTesterKeyInput')}
        value={testerKey}
        onChange={setTesterKey}
      />
      <DebugButton title={t('debug.debugModeClearTesterKeyBtn')} onPress={clear} />
      <DebugButton title={t('debug.debugModeSetTesterKeyBtn')} onPress={save} />
      <DebugButton title={t('debug.debugModeRequestServiceMenuBtn')} onPress={requestServiceMenu} />
    </TesterScreen>
  );
}
