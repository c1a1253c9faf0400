/*
 * Shows one episode and keeps its header, content and action bar in step. `useEpisode` supplies
 * the stored episode, the request status and `load`, which serves both the pull to refresh and the
 * retry. From these the screen picks a maintenance notice, the content, or a skeleton with error
 * handling. One tracking object is shared by the header hook and the content, so events from both
 * go through the same instance.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useHeader } from '@/Components/Header/useHeader';
import { PullRefresh } from '@/Components/List/PullRefresh';
import { LoadingOrError } from '@/Components/LoadingOrError';
import { OttDetailSkeleton } from '@/Components/Skeletons/Skeletons';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useScreen } from '@/Navigation/useNavigation';
import { checkShowPopUpReview } from '@/Settings';
import { useSelector, useStore } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { isNewsProgramme, type OttTab } from '../programme';
import type { Episode } from './Episode';
import { EpisodeActionBar } from './EpisodeActionBar';
import { EpisodeMenuButton } from './EpisodeMenuButton';
import { createEpisodeTracking, type EpisodeTracking } from './EpisodeTracking';
import { OttMaintenanceMessage } from './OttMaintenanceMessage';
import { OttVideoDetailContent } from './OttVideoDetailContent';
import { useEpisode } from './useEpisode';

/** An episode of a programme, with its comments. */
export function VideoDetailScreen() {
  const style = useThemeStyle(styles);
  const { getState } = useStore();
  const { params } = useScreen<'VideoDetail'>();
  // The initializer form builds the tracking object on mount and keeps the same one across
  // renders. It gets `getState` rather than a state, so it can read current values when an event
  // happens.
  const [tracking] = useState(() => createEpisodeTracking(getState));
  const { episode, fetching, error, isServerError, load } = useEpisode(
    String(params?.articleId ?? ''),
  );
  // A tab passed by the previous screen wins, but only if it has a code. Otherwise the episode's
  // own category is used, which is undefined until the episode has loaded.
  const tab = params?.tab?.code ? params.tab : episode?.sectionCategory;
  useConfigureEpisodeHeader(episode, tab, tracking);

  const isUnderMaintenance = useSelector(
    ({ app }) => app.appConfig.video?.maintenance?.isActive === true,
  );
  // This return has to stay below the hooks, because the flag can change while the screen is open
  // and React needs the same hooks in each render.
  if (isUnderMaintenance) {
    return (
      <View style={[style.screen, style.notice]}>
        <OttMaintenanceMessage />
      </View>
    );
  }

  // A server error hides an episode even if it is stored. Without the action bar, the content
  // takes over the bottom safe area margin.
  const isShown = episode && tab && !isServerError;
  return (
    <View style={style.screen}>
      <View style={[style.content, !isShown && style.withoutBar]}>
        {isServerError ? (
          <ScrollView
            contentContainerStyle={style.notice}
            refreshControl={<PullRefresh refreshing={fetching} onRefresh={load} />}
          >
            <OttMaintenanceMessage />
          </ScrollView>
        ) : isShown ? (
          <OttVideoDetailContent {...{ episode, tab, tracking }} onRefresh={load} />
        ) : (
          <LoadingOrError problem={error} onRetry={load}>
            <OttDetailSkeleton />
          </LoadingOrError>
        )}
        <ToastContainer />
      </View>
      {isShown && <EpisodeActionBar episode={episode} />}
    </View>
  );
}

/**
 * Created once outside the component, so the header receives the same element on each render.
 */
const menuButton = <EpisodeMenuButton />;

/** Sets the header when the episode has loaded, and reports when the user views or leaves the episode. */
function useConfigureEpisodeHeader(
  episode: Episode | undefined,
  tab: OttTab | undefined,
  tracking: EpisodeTracking,
) {
  const store = useStore();
  const isLoaded = episode && tab;
  useHeader({
    title: isLoaded && getHeaderTitle(episode, tab),
    right: isLoaded && menuButton,
    onBack:
      isLoaded &&
      (() => {
        tracking.back(episode, tab);
        checkShowPopUpReview(store);
      }),
  });

  const hasTitle = !!episode?.title;
  // Skip episodes that had loaded before the screen opened, because their first view has already been tracked.
  const [wasStored] = useState(hasTitle);
  // Reads the episode of the latest render without making it a dependency of the effect. A refresh
  // that replaces the episode therefore doesn't count as another view.
  const reportView = useEffectEvent(() => episode && tracking.view(episode));
  useEffect(() => {
    if (hasTitle && !wasStored) reportView();
  }, [hasTitle, wasStored]);
}

/**
 * For a news programme titled `A`, an episode with the main category `B` gives `A | B`. Without a
 * category, or for other programmes, the result is `A`.
 */
const getHeaderTitle = ({ mainCategory }: Episode, { code, title }: OttTab) =>
  isNewsProgramme(code) && mainCategory ? `${title} | ${mainCategory}` : title;

const styles = StyleFactory.createStyle(({ colors }) => ({
  screen: { flex: 1, backgroundColor: colors.background },
  content: { flex: 1 },
  withoutBar: { marginBottom: Metrics.bottomSafeAreaPadding },
  notice: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
}));
