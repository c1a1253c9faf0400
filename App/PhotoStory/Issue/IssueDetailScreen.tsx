/*
 * Loads an issue by the ID in the route and shows a skeleton, an error or the content, depending
 * on what the store holds. The request goes out as a Redux action, and the result comes back
 * through the selector. One tracking object serves the view event, the share button and the
 * content below.
 */
import { useCallback, useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useHeader } from '@/Components/Header/useHeader';
import { LoadingOrError } from '@/Components/LoadingOrError';
import { IssueDetailSkeleton } from '@/Components/Skeletons/Skeletons';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useScreen } from '@/Navigation/useNavigation';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { IssueDetailContent } from './IssueDetailContent';
import { IssueActions } from './IssueRedux';
import { IssueShareButton } from './IssueShareButton';
import { createIssueTracking, issueScreenNames } from './IssueTracking';

export function IssueDetailScreen() {
  const { key, params } = useScreen<'IssueDetail'>();
  const { issueTitle, webHost } = params ?? {};
  // The store's map uses string keys, and the number 7 and the string "7" would be different keys
  // in it.
  const issueId = String(params?.issueId ?? '');
  const dispatch = useDispatch();
  const { getState } = useStore();
  const { issue, error = null } = useSelector((state) => state.issue.get(issueId)) ?? {};
  // IssueDetailContent sends its back event whenever this object changes, so creating it on each
  // render would send false events.
  const tracking = useMemo(() => createIssueTracking(issueId, getState), [issueId, getState]);

  // Runs when the screen mounts, when the issue ID changes and when the user retries after an
  // error.
  const load = useCallback(() => {
    dispatch(IssueActions.issueRequest(issueId));
  }, [dispatch, issueId]);
  useEffect(load, [load]);
  // Runs again when a refetch delivers a new issue object. trackView ignores the repeat because
  // the route key is already registered.
  useEffect(() => {
    if (issue) tracking.trackView(key, issue);
  }, [issue, key, tracking]);
  // Frees the route's entry, so that the shared map doesn't keep names of closed screens.
  useEffect(() => () => void issueScreenNames.delete(key), [key]);

  const zone = issue?.zonePublishName ?? '';
  const shareButton = useMemo(
    () => (
      <IssueShareButton
        issueId={issueId}
        webHost={webHost}
        message={issueTitle}
        onPress={() => tracking.trackShare(zone)}
      />
    ),
    [issueId, webHost, issueTitle, tracking, zone],
  );
  useHeader({ title: zone, right: shareButton });

  // The error matters just while there is no issue. If a refetch fails, the stored issue stays on
  // screen.
  if (!issue) {
    return (
      <LoadingOrError problem={error} onRetry={load}>
        <IssueDetailSkeleton />
      </LoadingOrError>
    );
  }
  return (
    <View style={styles.screen}>
      <IssueDetailContent issue={issue} tracking={tracking} />
      <ToastContainer />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, marginBottom: Metrics.bottomSafeAreaPadding },
});
