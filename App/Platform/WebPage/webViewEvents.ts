import type { ComponentProps } from 'react';
import type { WebView } from 'react-native-webview';
import type { PageEvent } from './pageScripts';

type WebViewProps = ComponentProps<typeof WebView>;
type WebViewEvents = Pick<WebViewProps, Extract<keyof WebViewProps, `on${string}`>>;
type WebViewMessage = Parameters<NonNullable<WebViewProps['onMessage']>>[0]['nativeEvent'];

/** A handler for each event of the injected script. */
export type PageEventHandlers = Record<PageEvent, (event: WebViewMessage) => void>;

/** Event handlers for the WebView of one platform, and the format of its messages. */
export type PlatformBehavior = Partial<WebViewEvents> & {
  onPageStarted(url: string): void;
  /** Returns whether a message with this URL may come from an iframe instead of the page itself. */
  mayBeFromIframe(url: string): boolean;
  /** If true, a page's messages can arrive before the event that reports its URL. */
  reportsUrlLate?: boolean;
};
