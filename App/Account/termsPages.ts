/*
 * Builds the `navigate` arguments that open the terms and the privacy policy in a web view.
 */
import { ScreenNames } from '@/Analytics/ScreenNames';
import { buildConfig } from '@/Backend/buildConfig';
import { t } from '@/I18n/translator';
import type { Destination } from '@/Navigation/actions';

/**
 * `page('TermsOfUse')` appends `/Pages/TermsOfUse?app=1`, so the base URL must not end with a
 * slash.
 */
const page = (path: string) => `${buildConfig.TERMS_BASE_URL}/Pages/${path}?app=1`;

/** `navigate(...termsPage())` */
export const termsPage = (): Destination => [
  'WebView',
  { title: t('tnc'), screenName: ScreenNames.TNC, url: page('TermsOfUse') },
];

export const privacyPage = (): Destination => [
  'WebView',
  { title: t('privacy'), screenName: ScreenNames.PRIVACY, url: page('PrivacyTerms') },
];
