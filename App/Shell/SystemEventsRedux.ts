import type { RoutedLink } from '@/Links';
import type { AppState } from '@/Platform/appState';
import type { AttributionLink } from '@/Platform/Linking/attributionLink';
import type { OpenedPush } from '@/Platform/Push/push';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

const SystemEventsRecord = defineRecord('RunRecord', {
  /** The last link that was followed, and when: the same one again at once is the same tap. */
  openedLink: { link: '', time: 0 },
  isInitialLinkRead: false,
  /** An attribution link is on its way: the link that started the app is only its wrapper. */
  isAttributionLinkOpening: false,
  /** The push id that this run was told, so that it is reported once; `app` keeps it. */
  pushId: '',
  /** The one splash ad of a run; a link or a push that the reader follows takes its place. */
  splashAd: 'undecided' as 'undecided' | 'wanted' | 'none',
});

const INITIAL_STATE = SystemEventsRecord();

/** What the world outside has told the app since it started. Never stored. */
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
    /** Android may open the next window while the app runs on. */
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
