import { useEffect } from 'react';
import { t } from '@/I18n/translator';
import { showAlert } from '@/Platform/Dialogs/alert';
import { os } from '@/Platform/os';
import { useDispatch, useSelector } from '@/Store/hooks';
import type { StoreState } from '@/Store/state';
import { VideoSettingActions } from './VideoSettingRedux';

/** The reader lets videos start by themselves on the connection that he has now. */
export const isAutoplayAllowed = ({ videoSetting, networkState }: StoreState) =>
  videoSetting.enableAutoPlay === true &&
  (videoSetting.enableCellular === true || networkState.connectionType === 'wifi');

/** He wants none that starts by itself, on whatever connection. */
export const isAutoplayDisabled = ({ videoSetting }: StoreState) =>
  videoSetting.enableAutoPlay === false;

/** Asked once for all films, however many wait for the answer. */
let isAsking = false;

/** Asks the reader who never chose, as soon as a film would start by itself. Tells whether he has yet to answer. */
export function useAutoplayPrompt(isWanted: boolean): boolean {
  const dispatch = useDispatch();
  const isOpen = useSelector(({ videoSetting }) => videoSetting.enableAutoPlay === null);
  useEffect(() => {
    if (!isWanted || !isOpen || isAsking) return;
    isAsking = true;
    const answer = (enableCellular: boolean) => {
      isAsking = false;
      dispatch(VideoSettingActions.toggleAutoPlayAndCellular(true, enableCellular));
    };
    const buttons = [
      { text: t('autoplayAlertWifi'), onPress: () => answer(false) },
      { text: t('autoplayAlertEnable'), onPress: () => answer(true) },
    ];
    showAlert({
      title: t('autoplayAlertTitle'),
      message: t('autoplayAlertDesc'),
      buttons: os === 'ios' ? buttons.reverse() : buttons,
      isDismissable: false,
    });
  }, [isWanted, isOpen, dispatch]);
  return isOpen;
}
