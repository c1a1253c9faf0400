import { useState } from 'react';
import { Keyboard } from 'react-native';
import { AppActions } from '@/Backend/AppRedux';
import { ServiceMenuActions } from '@/Home';
import { useTranslate } from '@/I18n/translator';
import { useDispatch, useSelector } from '@/Store/hooks';
import { DebugButton } from './DebugButton';
import { Field } from './Field';
import { TesterScreen } from './TesterScreen';
import { useTell } from './useTell';

export function DebugModeTesterKey() {
  const t = useTranslate();
  const tell = useTell();
  const dispatch = useDispatch();
  const [testerKey, setTesterKey] = useState(useSelector(({ app }) => app.testerKey) ?? '');
  const clear = () => {
    setTesterKey('');
    dispatch(AppActions.setTesterKey(''));
    tell('debug.debugModeClearTesterKey');
  };
  const store = () => {
    Keyboard.dismiss();
    dispatch(AppActions.setTesterKey(testerKey));
    tell('debug.debugModeSetTesterKey');
  };
  const requestServiceMenu = () => {
    Keyboard.dismiss();
    dispatch(ServiceMenuActions.serviceMenuRequest());
    tell('debug.debugModeRequestServiceMenuSuccess');
  };
  return (
    <TesterScreen>
      <Field label={t('debug.debugModeTesterKeyInput')} value={testerKey} onChange={setTesterKey} />
      <DebugButton title={t('debug.debugModeClearTesterKeyBtn')} onPress={clear} />
      <DebugButton title={t('debug.debugModeSetTesterKeyBtn')} onPress={store} />
      <DebugButton title={t('debug.debugModeRequestServiceMenuBtn')} onPress={requestServiceMenu} />
    </TesterScreen>
  );
}
