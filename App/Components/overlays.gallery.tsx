/*
 * Maps names to samples of what appears over a screen: toasts, alerts, sheets and the loading
 * overlay. Most are buttons that dispatch Redux actions on a tap; the system alert, the action
 * sheet and the share sheet are opened by a direct call instead. The toast styles need neither a
 * tap nor the store, since they draw ToastrView itself.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { t } from '@/I18n/translator';
import { showAlert } from '@/Platform/Dialogs/alert';
import type { Action } from '@/Store/action';
import { useDispatch } from '@/Store/hooks';
import { Images } from '@/Themes/Images';
import { lightColors } from '@/Themes/palettes';
import { Button } from './Button';
import { createSampleMedia } from './Images/createSampleMedia';
import { getMediaImageUrl } from './Images/MediaHelpers';
import { UIAppActions } from './Loading/UIAppRedux';
import { PopUpAlertActions } from './PopUpAlert/PopUpAlertRedux';
import { share } from './Share/share';
import { ToastrActions } from './Toasts/ToastrRedux';
import { ToastrView } from './Toasts/ToastrView';
import { useActionSheet } from './useActionSheet';

/**
 * The label is both the visible text and the button's own label.
 */
function PressableText({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <Button label={label} onPress={onPress}>
      <Text style={styles.label}>{label}</Text>
    </Button>
  );
}

/** A button that dispatches Redux actions. */
export function DispatchButton({
  label,
  actions,
}: {
  label: string;
  /**
   * A function, so that each tap creates its actions anew and looks up their translated texts at
   * that moment, not when the module loads.
   */
  actions: () => readonly Action[];
}) {
  const dispatch = useDispatch();
  return (
    <PressableText
      label={label}
      onPress={() => {
        // Dispatches in the order of the list, within the same tap. With two toasts, the success
        // message is therefore added before the error.
        for (const action of actions()) dispatch(action);
      }}
    />
  );
}

function ActionSheetButton() {
  const show = useActionSheet();
  // The position of the cancel entry has to match the cancelButtonIndex below: index 0 is share,
  // index 1 is cancel.
  const options = [t('share'), t('cancel')];
  return (
    <PressableText
      label="Action sheet"
      onPress={() => show({ options, cancelButtonIndex: 1 }, () => undefined)}
    />
  );
}

function LoadingOverlayButton() {
  const dispatch = useDispatch();
  // Also serves as the timer's callback below, which passes it the new value.
  const setShown = (isShown: boolean) =>
    void dispatch(UIAppActions.setIsActivityIndicatorShown(isShown));
  return (
    <PressableText
      label="Loading overlay, for two seconds"
      onPress={() => {
        setShown(true);
        // The last argument is handed to the callback, so this calls setShown(false) after two
        // seconds. The timer isn't tied to the button: if the button unmounts in the meantime, the
        // overlay is still taken away.
        setTimeout(setShown, 2000, false);
      }}
    />
  );
}

/**
 * Worked out once, when the module loads, and used only by the alert with a large picture.
 */
const festival = getMediaImageUrl(createSampleMedia('festival'), 'w640r4_3');

/**
 * One flag sets both the picture and isLargeImage, so the two can't contradict each other: true
 * gives the festival photo, false the gift icon.
 */
const createOpenAlertAction = (isLargeImage: boolean) =>
  PopUpAlertActions.openPopUpAlert({
    message: '新版首页上线了：频道可以左右滑动，上次看到哪里，回来还在哪里。',
    icon: isLargeImage ? festival : Images.referral.gift,
    isLargeImage,
    cancelable: true,
    positiveText: t('appIntroPopup.actionBtn'),
    negativeText: t('appIntroPopup.cancelBtn'),
  });

/**
 * Gives no negativeText, which makes this the sample with one button. It is also the one that has
 * a largeMessage above its details.
 */
const createOpenErrorAlertAction = () =>
  PopUpAlertActions.openPopUpAlert({
    largeMessage: t('referral.phoneNotBinded.errorMsg'),
    message: t('referral.phoneNotBinded.message'),
    icon: Images.referral.mobileError,
    positiveText: t('confirm'),
  });

/**
 * A constant SHOW puts the bar in its final position from the first render. ToastrView calls
 * animatedCallback only after a slide, and SHOW has none, so an empty function is enough.
 */
const SampleToast = ({
  toastrStyle,
  text,
}: {
  toastrStyle: 'highlight' | 'normal';
  text: string;
}) => (
  <ToastrView
    message={text}
    toastrStyle={toastrStyle}
    displayState="SHOW"
    animatedCallback={() => {}}
  />
);

/**
 * The two toast styles are translated when this record is built, unlike the texts in the `actions`
 * functions and the alert's onPress, which are looked up on a tap.
 */
export const overlays: Record<string, ReactNode> = {
  'toast styles': (
    <>
      <SampleToast toastrStyle="normal" text={t('networkIssue')} />
      <SampleToast toastrStyle="highlight" text={t('tapBackAgainToQuitApp')} />
    </>
  ),
  toasts: (
    <>
      <DispatchButton
        label="Two toasts"
        actions={() => [
          ToastrActions.addToast('收藏成功', 'SUCCESS'),
          ToastrActions.addToast(t('errorHappenRetry'), 'ERROR'),
        ]}
      />
      <DispatchButton
        label="Quit toast"
        actions={() => [ToastrActions.updateQuitAppToastState('IN')]}
      />
      <DispatchButton
        label="Network toast"
        actions={() => [ToastrActions.updateNetworkToastState('IN')]}
      />
    </>
  ),
  alerts: (
    <>
      <DispatchButton label="Pop-up alert" actions={() => [createOpenAlertAction(false)]} />
      <DispatchButton
        label="Pop-up alert with a large picture"
        actions={() => [createOpenAlertAction(true)]}
      />
      <DispatchButton
        label="Pop-up alert with one button"
        actions={() => [createOpenErrorAlertAction()]}
      />
      <PressableText
        label="System alert"
        onPress={() =>
          showAlert({
            title: t('update'),
            message: t('networkIssue'),
            buttons: [{ text: t('cancel'), style: 'cancel' }, { text: t('update') }],
            isDismissable: true,
          })
        }
      />
    </>
  ),
  sheets: (
    <>
      <ActionSheetButton />
      <PressableText
        label="Share sheet"
        onPress={() => void share({ url: 'https://vornix.localhost', message: 'Vornix' })}
      />
    </>
  ),
  loading: <LoadingOverlayButton />,
};

/**
 * A plain style sheet with a color from the light palette, so the labels don't follow the theme.
 */
const styles = StyleSheet.create({
  label: { padding: 12, fontSize: 16, color: lightColors.indicator },
});
