import type { BundledImage } from '@/Platform/Media/bundledImages';
import type { Action } from '@/Store/action';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

/** What the tracker is told; without an event it is told nothing. */
export type AlertTracking = { event?: string | null; eventParams?: unknown };

/** What a button does besides closing the alert. */
export type AlertButton = {
  /** Called at the press, before the alert closes. */
  func?: (() => void) | null;
  /** Dispatched once the alert is gone. */
  action?: Action | null;
  eventTrackParams?: AlertTracking | null;
};

const INITIAL_STATE = defineRecord('PopUpAlertStateRecord', {
  isOpen: false,
  largeMessage: null as string | null,
  message: null as string | null,
  /** A text is the address of a picture. */
  icon: null as BundledImage | string | null,
  /** Without it there is one button only. */
  negativeText: null as string | null,
  positiveText: null as string | null,
  onPressNegative: null as AlertButton | null,
  onPressPositive: null as AlertButton | null,
  /** Begins the test identifiers of its buttons. */
  alertName: null as string | null,
  /** The close button and the back button close it. */
  cancelable: null as boolean | null,
  onShowEventTrackParams: null as AlertTracking | null,
  onCancelEventTrackParams: null as AlertTracking | null,
  /** The picture is a banner across the top. */
  isLargeImage: false,
  canCancelOutside: false,
})();

export type PopUpAlertProps = Partial<Omit<ReturnType<typeof INITIAL_STATE.toObject>, 'isOpen'>>;

/** The one alert of the app. Opened over an open one, it keeps what the new props don't give. */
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
