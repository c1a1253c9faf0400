/*
 * Reads single values of the app config from the store. A loaded remote config replaces the
 * built-in one and is completed only with the required defaults, so optional keys can be missing;
 * some selectors supply a fallback for that.
 */
import type { StoreState } from '@/Store/state';
import { DefaultAppConfig } from './DefaultAppConfig';

const { commentDefault, reportCommentUpdateTs } = DefaultAppConfig;

/**
 * A failure is stored as 'FAILURE: ' plus the error text, so comparing with 'FAILURE' alone never
 * matches.
 */
export const appConfigStateSelector = ({ app }: StoreState) => app.appConfigState;

export const commentAccessTokenSelector = ({ app }: StoreState) => app.appConfig.commentAccessToken;
export const defaultCommentCountSelector = ({ app }: StoreState) =>
  app.appConfig.commentDefault?.defaultCommentCount ?? commentDefault.defaultCommentCount;
/**
 * The fallback is written here because `DefaultAppConfig` has no `defaultLoadMoreCount`.
 */
export const defaultCommentLoadMoreCountSelector = ({ app }: StoreState) =>
  app.appConfig.commentDefault?.defaultLoadMoreCount ?? 10;
export const defaultReplyCountSelector = ({ app }: StoreState) =>
  app.appConfig.commentDefault?.defaultReplyCount ?? commentDefault.defaultReplyCount;
export const reportCommentUpdateTsSelector = ({ app }: StoreState) =>
  app.appConfig.reportCommentUpdateTs ?? reportCommentUpdateTs;

/**
 * Has no default: undefined until a remote config provides the host.
 */
export const defaultWebHostSelector = ({ app }: StoreState) => app.appConfig.webHost;
export const domainExternalSelector = ({ app }: StoreState) => app.appConfig.domainExternalHandle;
export const domainEscapeFromWebViewSelector = ({ app }: StoreState) =>
  app.appConfig.domainEscapeFromWebview;
export const domainDeeplinkWebviewSelector = ({ app }: StoreState) =>
  app.appConfig.domainDeeplinkWebview;

/**
 * Needs no fallback, because the required defaults contain an empty list.
 */
export const notiCenterTabsSelector = ({ app }: StoreState) => app.appConfig.notificationCenterTabs;
export const splashAdConfigSelector = ({ app }: StoreState) => app.appConfig.splashAdControl;
export const isPromptMessageEnabledSelector = ({ app }: StoreState) =>
  app.appConfig.promptMessage?.isEnabledSubscription ?? false;
