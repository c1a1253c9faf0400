import type { BundledImage } from '@/Platform/Media/bundledImages';
import type { Action } from '@/Store/action';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

/** An analytics event. The app doesn't send it if `event` is missing. */
export type AlertTracking = { event?: string | null; eventParams?: unknown };

/** Defines what a button does in addition to closing the alert. */
export type AlertButton = {
  /** Called on press, before the alert closes. */
  func?: (() => void) | null;
  /** A Redux action that is dispatched after the closing animation. */
  action?: Action | null;
  eventTrackParams?: AlertTracking | null;
};

const INITIAL_STATE = defineRecord('PopUpAlertStateRecord', {
  isOpen: false,
  largeMessage: null as string | null,
  message: null as string | null,
  /** A bundled image, or the URL of an image. */
  icon: null as BundledImage | string | null,
  /** Text of the negative button. The button is hidden if the text is missing. */
  negativeText: null as string | null,
  positiveText: null as string | null,
  onPressNegative: null as AlertButton | null,
  onPressPositive: null as AlertButton | null,
  /** Prefix of the buttons' test IDs. */
  alertName: null as string | null,
  /** Whether the close button and the back button close the alert. */
  cancelable: null as boolean | null,
  onShowEventTrackParams: null as AlertTracking | null,
  onCancelEventTrackParams: null as AlertTracking | null,
  /** Shows the image as a banner across the top. */
  isLargeImage: false,
  canCancelOutside: false,
})();

export type PopUpAlertProps = Partial<Omit<ReturnType<typeof INITIAL_STATE.toObject>, 'isOpen'>>;

/** The state of the app's alert. If an alert is open, `openPopUpAlert` only changes the fields in `props`. */
export const PopUpAlert = defineSlice(
  { key: 'popUpAlert', initial: INITIAL_STATE, resetOn: 'nothing' },
  (on) => ({
    openPopUpAlert: on(
      (props: PopUpAlertProps) => ({ props }),
      (state, { props }) => state.merge({ ...props, isOpen: true }),
    ),
    closePopUpAlert: on(undefined, () => INITIAL_STATE),
  }),
);

export const { Actions: PopUpAlertActions } = PopUpAlert;

declare module '@/Store/state' {
  interface StoreState {
    popUpAlert: typeof INITIAL_STATE;
  }
}
