import { useState } from 'react';
import { View } from 'react-native';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useSelector } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { setQueryParams } from '@/Web';
import { BridgeWebView, useHideHeaderIfTrusted } from '@/Web/views';
import { accountIDTokenSelector, webViewVisibilitySelector } from './AccountIdTokenRedux';

type Props = {
  /** The URL from the app config. If undefined, the screen stays empty. */
  url?: string;
  /** Query parameters that are added to `url`. */
  query?: Parameters<typeof setQueryParams>[1];
  showBackButton?: boolean;
  hideHeader?: boolean;
};

/** A full-screen web page that can send requests to the app. */
export function BridgeWebViewScreen({
  url,
  query = {},
  showBackButton,
  hideHeader = false,
}: Props) {
  const style = useThemeStyle(styles);
  const [untrustedUrl, setUntrustedUrl] = useState('');
  const header = useHideHeaderIfTrusted(hideHeader, untrustedUrl);
  const fullUrl = url && setQueryParams(url, query);
  return (
    <View style={[style.screen, header.isHidden && style.withoutHeader]}>
      {fullUrl ? (
        <BridgeWebView
          key={fullUrl}
          url={fullUrl}
          showBackButton={showBackButton}
          onNavigationStateChange={(page) => setUntrustedUrl(page.untrustedUrl)}
          onFailure={header.onFailure}
          style={style.page}
        />
      ) : null}
      <View>
        <ToastContainer hidesOfflineToast />
      </View>
    </View>
  );
}

/** A web page with the account ID token in its URL. For signed-in users, the page loads after the token. */
export function MemberWebViewScreen({ url, query, ...props }: Omit<Props, 'showBackButton'>) {
  const isVisible = useSelector(webViewVisibilitySelector);
  const accountIdToken = useSelector(accountIDTokenSelector);
  return (
    <BridgeWebViewScreen
      {...props}
      url={isVisible ? url : undefined}
      query={{ accountIdToken, ...query }}
      showBackButton
    />
  );
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  screen: {
    flex: 1,
    paddingBottom: Metrics.bottomSafeAreaPadding,
    backgroundColor: colors.foreground,
  },
  withoutHeader: { paddingTop: Metrics.statusBarHeight + Metrics.topSafeAreaPadding },
  page: { flex: 1 },
}));
