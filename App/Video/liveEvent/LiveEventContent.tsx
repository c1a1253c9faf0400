/*
 * Keeps the video fixed above a scrolling list with three rows: the event info, the HTML
 * description and an ad. The focus of the screen and the list's viewable rows both go into one
 * visibility tracker, which the ad row reads to learn whether it is at the centre. A tap on the
 * login button is tracked before the app navigates to the sign-in screen.
 */
import { useEffect, useMemo, useState } from 'react';
import { View } from 'react-native';
import { isSignedIn } from '@/Account';
import { BannerAdView } from '@/Ads/BannerAdView';
import { Tracker } from '@/Analytics/Tracker';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { RichText } from '@/Blocks';
import { List } from '@/Components/List/List';
import { PullRefresh } from '@/Components/List/PullRefresh';
import { isHttpProtocol, parseLink } from '@/Links';
import { createVisibilityTracker, useRowVisibility, type VisibilityTracker } from '@/Lists';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { useNavigation } from '@/Navigation/useNavigation';
import { useDispatch, useSelector } from '@/Store/hooks';
import { Colors } from '@/Themes/Colors';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import type { LiveEvent } from './LiveEvent';
import { LiveEventInfo } from './LiveEventInfo';
import { LiveEventVideo } from './LiveEventVideo';
import { parseHtmlParagraphs } from './parseHtmlParagraphs';

type Props = { liveEvent: LiveEvent; refreshing: boolean; onRefresh: () => void };

/** The video and the description of a live event. The video stays at the top while the description scrolls. */
export function LiveEventContent({ liveEvent, refreshing, onRefresh }: Props) {
  const { navigate } = useNavigation();
  const isLoggedIn = useSelector(isSignedIn);
  const isFocused = useIsScreenFocused();
  // The function is passed as an initializer, so the tracker is created once and the effect, the
  // list and the ad share the same one across renders.
  const [visibility] = useState(createVisibilityTracker);
  // The list reports only which rows are in view, so the tracker has to learn separately whether
  // the screen has focus.
  useEffect(() => visibility.setVisible(isFocused), [visibility, isFocused]);
  const signIn = () => {
    Tracker.trackEvent(EVT_CATEGORY.LIVE_PAGE, EVT_ACTION.TAP_LOGIN);
    navigate('Auth');
  };
  // The rows are finished elements, so `renderItem` returns them as they are, and their keys serve
  // the list too. The ad's `row={2}` must equal its index in this array, because the tracker is
  // updated with list indexes. Change it if a row is added or moved above the ad.
  const rows = [
    <LiveEventInfo key="info" liveEvent={liveEvent} />,
    <Description key="description" html={liveEvent.description} />,
    <LiveEventAd key="ad" row={2} visibility={visibility} />,
  ];
  return (
    <>
      <LiveEventVideo
        liveEvent={liveEvent}
        isLoggedIn={isLoggedIn}
        isFocused={isFocused}
        onPressLogin={signIn}
      />
      <List
        data={rows}
        renderItem={({ item }) => item}
        keyExtractor={({ key }, at) => key ?? String(at)}
        refreshControl={<PullRefresh refreshing={refreshing} onRefresh={onRefresh} />}
        onViewableItemsChanged={({ viewableItems }) =>
          visibility.update(viewableItems.map(({ index }) => index ?? 0))
        }
      />
    </>
  );
}

function Description({ html }: { html: string }) {
  const style = useThemeStyle(styles);
  const { navigate } = useNavigation();
  const dispatch = useDispatch();
  // Parsing depends only on the HTML, so a render for another reason, such as a change of theme,
  // reuses the paragraphs.
  const paragraphs = useMemo(() => parseHtmlParagraphs(html), [html]);
  // A description that is empty or has only blank elements gives no paragraphs. Without this
  // check, the coloured border would be drawn around nothing.
  if (paragraphs.length === 0) return null;
  return (
    <View style={style.description}>
      <RichText
        paragraphs={paragraphs}
        style={style.text}
        onPressLink={(url) => {
          // The parser keeps only web, app, phone and mail links, so the second branch gets the
          // last three kinds.
          if (isHttpProtocol(parseLink(url))) navigate('WebView', { url });
          else dispatch(NavigationActions.navigateToDeeplinkScreen(url));
        }}
      />
    </View>
  );
}

function LiveEventAd({ row, visibility }: { row: number; visibility: VisibilityTracker }) {
  const style = useThemeStyle(styles);
  // Without a configured slot, the row stays in the list but draws nothing, so the row indexes
  // don't shift.
  const slot = useSelector(({ app }) => app.adConfig.LIVE_EVENT);
  const isOnScreenCenter = useRowVisibility(visibility, row) === 'centre';
  return (
    slot && (
      <View style={style.ad}>
        <BannerAdView {...slot} skipFallbackAd isOnScreenCenter={isOnScreenCenter} />
      </View>
    )
  );
}

const styles = StyleFactory.createStyle(({ style }) => ({
  description: { borderLeftWidth: 4, borderLeftColor: Colors.blue500 },
  // Left-aligned, because justified text would have large gaps in the line before a long URL.
  text: { ...style.body03ArticleLead, textAlign: 'left' },
  ad: { marginTop: 30, marginBottom: 38 },
}));
