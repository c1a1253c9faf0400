import type { RoutedLink } from '@/Links';
import type { AppState } from '@/Platform/appState';
import type { AttributionLink } from '@/Platform/Linking/attributionLink';
import type { OpenedPush } from '@/Platform/Push/push';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

const SystemEventsRecord = defineRecord('SystemEventsRecord', {
  /** The last opened link and its time. Used to ignore duplicates, as the system can report the same tap twice. */
  openedLink: { link: '', time: 0 },
  isInitialLinkRead: false,
  /** True while an attribution link opens. The app then ignores the initial link, which would open the same screen. */
  isAttributionLinkOpening: false,
  /** The last push ID that the push service reported, to ignore repeated reports. */
  pushId: '',
  /** Whether to show a splash ad in this launch. `none` if the user has opened a link or a push notification. */
  splashAd: 'undecided' as 'undecided' | 'wanted' | 'none',
});

const INITIAL_STATE = SystemEventsRecord();

/** Links, push notifications and other events that the system has reported since the app launch. Never stored. */
export const SystemEvents = defineSlice(
  { key: 'systemEvents', initial: INITIAL_STATE, resetOn: 'nothing' },
  (on, sets) => ({
    linkReceived: on(
      (link: RoutedLink) => ({ link }),
      (state) => state.set('splashAd', 'none'),
    ),
    linkFollowed: on((link: RoutedLink) => ({ link })),
    linkOpened: on(
      (link: string) => ({ openedLink: { link, time: Date.now() } }),
      (state, { openedLink }) => state.merge({ openedLink, isAttributionLinkOpening: false }),
    ),
    initialLinkRead: on(undefined, (state) => state.set('isInitialLinkRead', true)),
    attributionLinkReceived: on(
      (attribution: AttributionLink) => ({ attribution }),
      (state) => state.set('isAttributionLinkOpening', true),
    ),
    pushOpened: on(
      (push: OpenedPush) => ({ push }),
      (state) => state.set('splashAd', 'none'),
    ),
    pushIdReceived: sets('pushId'),
    appStateChanged: on((appState: AppState) => ({ appState })),
    splashAdWanted: on(undefined, (state) => state.set('splashAd', 'wanted')),
    /** Resets the window's state, because Android can open a new window while the JavaScript keeps running. */
    windowClosed: on(undefined, (state) =>
      state.merge({
        isAttributionLinkOpening: false,
        splashAd: state.splashAd === 'wanted' ? 'none' : state.splashAd,
      }),
    ),
  }),
);

export const { Actions: SystemEventActions } = SystemEvents;

declare module '@/Store/state' {
  interface StoreState {
    systemEvents: typeof INITIAL_STATE;
  }
}
