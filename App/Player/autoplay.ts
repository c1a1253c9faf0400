import { useEffect } from 'react';
import { t } from '@/I18n/translator';
import { showAlert } from '@/Platform/Dialogs/alert';
import { os } from '@/Platform/os';
import { useDispatch, useSelector } from '@/Store/hooks';
import type { StoreState } from '@/Store/state';
import { VideoSettingActions } from './VideoSettingRedux';

/** Whether the settings allow autoplay on the current connection. */
export const isAutoplayAllowed = ({ videoSetting, networkState }: StoreState) =>
  videoSetting.enableAutoPlay === true &&
  (videoSetting.enableCellular === true || networkState.connectionType === 'wifi');

/** Whether the user has turned off autoplay. False if the user has not chosen yet. */
export const isAutoplayDisabled = ({ videoSetting }: StoreState) =>
  videoSetting.enableAutoPlay === false;

/** Whether the prompt is open. Several videos can wait for the user's choice, but only one prompt may open. */
let isPromptVisible = false;

/** Asks the user about autoplay as soon as `isNeeded` is true. Returns whether the user still has to choose. */
export function useAutoplaySettingPrompt(isNeeded: boolean): boolean {
  const dispatch = useDispatch();
  const hasNotChosen = useSelector(({ videoSetting }) => videoSetting.enableAutoPlay === null);
  useEffect(() => {
    if (!isNeeded || !hasNotChosen || isPromptVisible) return;
    isPromptVisible = true;
    const saveChoice = (enableCellular: boolean) => {
      isPromptVisible = false;
      dispatch(VideoSettingActions.toggleAutoPlayAndCellular(true, enableCellular));
    };
    const buttons = [
      { text: t('autoplayAlertWifi'), onPress: () => saveChoice(false) },
      { text: t('autoplayAlertEnable'), onPress: () => saveChoice(true) },
    ];
    showAlert({
      title: t('autoplayAlertTitle'),
      message: t('autoplayAlertDesc'),
      buttons: os === 'ios' ? buttons.reverse() : buttons,
      isDismissable: false,
    });
  }, [isNeeded, hasNotChosen, dispatch]);
  return hasNotChosen;
}
