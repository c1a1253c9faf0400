import type { WebViewNavigation } from 'react-native-webview';
import { os } from '../os';

/** Whether the user has tapped the link. Scripts can request pages as well. */
export const isTap = ({ url, loading, navigationType, mainDocumentURL }: WebViewNavigation) =>
  os === 'android'
    ? loading
    : navigationType === 'click' ||
      (navigationType === 'other' && mainDocumentURL === url && !loading);
