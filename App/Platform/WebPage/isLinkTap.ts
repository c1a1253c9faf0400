import type { WebViewNavigation } from 'react-native-webview';
import { os } from '../os';

/** True if the user has tapped the link, false if a script has requested the page. */
export const isLinkTap = ({ url, loading, navigationType, mainDocumentURL }: WebViewNavigation) =>
  os === 'android'
    ? loading
    : navigationType === 'click' ||
      (navigationType === 'other' && mainDocumentURL === url && !loading);
