/*
 * Draws a menu whose rows share, copy or open the URL of the current page. The `rows` table pairs
 * each tracked action type with its icon, text and function, so that one press handler serves them
 * all. The handler closes the menu, records the action and then runs it.
 */
import { useEffect, useEffectEvent } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { EVT_WEBVIEW_SHARE_ACTIONS } from '@/Analytics/trackingTables';
import { Button } from '@/Components/Button';
import { share } from '@/Components/Share/share';
import { useTranslate } from '@/I18n/translator';
import { copyText } from '@/Platform/clipboard';
import { openURL } from '@/Platform/Linking/links';
import { logError } from '@/Platform/log';
import { Colors } from '@/Themes/Colors';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { useWebViewTrackers } from './useWebViewTrackers';

type Props = { url: string; webviewTitle: string; onCloseShareDialog: () => void };

const { SHARE, COPY_LINK, OPEN_IN_BROWSER } = EVT_WEBVIEW_SHARE_ACTIONS;
const { icoCopyLinkDefault, icoBrowserDefault } = Images.webViewNavigationBar;

/**
 * `type` is also the React key, so it must be unique. Each `run` is called with the URL and the
 * title and must return a promise, because the press handler attaches `catch` to it.
 */
const rows = [
  {
    type: SHARE,
    icon: Images.icoShare,
    text: 'shareDialog.share',
    run: (url: string, message: string) => share({ url, message }),
  },
  { type: COPY_LINK, icon: icoCopyLinkDefault, text: 'shareDialog.copyLink', run: copyText },
  {
    type: OPEN_IN_BROWSER,
    icon: icoBrowserDefault,
    text: 'shareDialog.browser',
    // The wrapper keeps the title from reaching `openURL` as a second argument.
    run: (url: string) => openURL(url),
  },
] as const;

/** Android: a menu with share options. If the page has no URL yet, a tap only closes the menu. */
export function WebViewShareDialog({ url, webviewTitle, onCloseShareDialog: close }: Props) {
  const t = useTranslate();
  const tracking = useWebViewTrackers();
  // As an effect event this can read `url` although the effect has no dependencies, so a URL that
  // changes while the menu is mounted isn't tracked as another opening.
  const trackOpening = useEffectEvent(() => tracking.trackShareMenu(url));
  useEffect(() => trackOpening(), []);
  return (
    <View style={styles.menu}>
      {rows.map(({ type, icon, text, run }) => (
        <Button
          key={type}
          label={t(text)}
          style={styles.row}
          onPress={() => {
            // Closing comes first, so the menu goes away without waiting for the action, and also
            // when there is no URL.
            close();
            if (!url) return;
            tracking.trackShareMenuShare(type, url);
            // Without the `catch`, a failed action would end as an unhandled promise rejection.
            run(url, webviewTitle).catch((error) => logError(`sharing by ${type}`, error));
          }}
        >
          <Image source={icon} style={styles.icon} />
          <Text allowFontScaling={false} style={styles.text}>
            {t(text)}
          </Text>
        </Button>
      ))}
    </View>
  );
}

/**
 * The height of 160 less twice the padding of 8 leaves 144, which the three rows share as 48 each.
 * Another row would make them all lower.
 */
const styles = StyleSheet.create({
  // White in dark mode, too, because the text is always black.
  menu: {
    position: 'absolute',
    top: Metrics.topSafeAreaPadding + 4,
    right: 4,
    width: 258,
    height: 160,
    paddingVertical: 8,
    borderRadius: 2,
    backgroundColor: Colors.white,
  },
  row: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 16, paddingHorizontal: 16 },
  icon: { width: 24, height: 24 },
  text: { fontSize: 16, color: Colors.black1 },
});
