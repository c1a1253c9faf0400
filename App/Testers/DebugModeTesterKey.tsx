/*
 * Edits the tester key in local state and copies it to the store only on request. The field starts
 * with the stored key, and the buttons below it clear the key, save it or request the service
 * menu, each followed by a toast.
 */
import { useState } from 'react';
import { Keyboard, Text } from 'react-native';
import { AppActions } from '@/Backend/AppRedux';
import { ClearableTextInput } from '@/Components/ClearableTextInput';
import { ServiceMenuActions } from '@/Home';
import { useTranslate } from '@/I18n/translator';
import { useDispatch, useSelector } from '@/Store/hooks';
import { CommonStyles } from '@/Themes/CommonStyles';
import { DebugButton } from './DebugButton';
import { TesterScreen } from './TesterScreen';
import { useSuccessToast } from './useSuccessToast';

export function DebugModeTesterKey() {
  const t = useTranslate();
  const showSuccess = useSuccessToast();
  const dispatch = useDispatch();
  // The stored key is only the initial value: `useState` ignores it on later renders, so a change
  // in the store doesn't replace what the tester is typing.
  const [testerKey, setTesterKey] = useState(useSelector(({ app }) => app.testerKey) ?? '');
  // Empties the field and the stored key, whereas the clear button of the input empties only the
  // field.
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
  // Leaves the typed key alone, so an edit must be saved first to reach the store. The toast
  // doesn't wait for a response.
  const requestServiceMenu = () => {
    Keyboard.dismiss();
    dispatch(ServiceMenuActions.serviceMenuRequest());
    showSuccess('debug.debugModeRequestServiceMenuSuccess');
  };
  const label = t('debug.debugModeTesterKeyInput');
  return (
    <TesterScreen>
      <Text style={CommonStyles.p1}>{label}</Text>
      <ClearableTextInput
        label={label}
        input={testerKey}
        autoCapitalize="none"
        handleTextChange={setTesterKey}
        handleClearPress={() => setTesterKey('')}
      />
      <DebugButton title={t('debug.debugModeClearTesterKeyBtn')} onPress={clear} />
      <DebugButton title={t('debug.debugModeSetTesterKeyBtn')} onPress={save} />
      <DebugButton title={t('debug.debugModeRequestServiceMenuBtn')} onPress={requestServiceMenu} />
    </TesterScreen>
  );
}
