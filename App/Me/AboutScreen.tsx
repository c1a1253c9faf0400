/*
 * Renders a menu of three sections: links from the app config, the app version, and debug rows.
 * The version row counts its taps through `useTesterModeUnlock`, whose `isTester` flag decides
 * whether debug rows appear. Rows that don't apply are passed to `MenuPage` as falsy values
 * instead of being filtered out.
 */
import { useRef, useState } from 'react';
import { SessionActions } from '@/Account';
import { Tracker } from '@/Analytics/Tracker';
import { EVT_TRACK_NAME } from '@/Analytics/trackingTables';
import { ENV } from '@/Backend/AppConstants';
import { buildConfig } from '@/Backend/buildConfig';
import { MenuPage } from '@/Components/MenuRow/MenuPage';
import { useTranslate } from '@/I18n/translator';
import { useNavigation } from '@/Navigation/useNavigation';
import { getAppVersion } from '@/Platform/device';
import { useDispatch, useSelector } from '@/Store/hooks';
import { withCommonParams } from '@/Web';

/**
 * `page` selects the link in `appConfig.appLinks`, while `title` is a translation key. `as const`
 * keeps the literal types, which a plain array would widen to string.
 */
const pages = [
  { page: 'about', key: 'about us', title: 'about', tapEvent: EVT_TRACK_NAME.ABOUT_US },
  { page: 'terms', key: 'tnc', title: 'tnc', tapEvent: EVT_TRACK_NAME.TNC_BTN_EVENT },
] as const;

/** Links to the publisher's pages, and the app version. Tapping the version several times shows debug options. */
export function AboutScreen() {
  const t = useTranslate();
  const dispatch = useDispatch();
  const { navigate } = useNavigation();
  const appLinks = useSelector(({ app }) => app.appConfig.appLinks);
  const language = useSelector((state) => state.language.current);
  const phone = useSelector(({ session }) => session.profile?.phone);
  const { isTester, countTap } = useTesterModeUnlock();

  const pageRows = pages.map(({ page, key, title: titleKey, tapEvent }) => {
    // The config may lack `appLinks` or the page; the empty object then leaves both fields
    // undefined and the row is dropped. A link that is present but not enabled is dropped too.
    const { link, isEnabled } = appLinks?.[page] ?? {};
    if (!link || !isEnabled) return false;
    const title = t(titleKey);
    return {
      key,
      label: title,
      testID: getTestId(title),
      onPressRow() {
        navigate('WebView', { url: withCommonParams(link, language), title });
        Tracker.fire(tapEvent);
      },
    };
  });
  return (
    <MenuPage
      sections={[
        { key: 'about us', hasBottomDivider: true, rows: pageRows },
        {
          key: 'app version',
          rows: [
            {
              key: 'app version',
              label: t('appVersion'),
              rightComponent: 'label',
              rightLabel: getAppVersion(),
              selectable: true,
              testID: getTestId(t('appVersion')),
              onPressRow: countTap,
            },
          ],
        },
        {
          key: 'debug options',
          hasBottomDivider: true,
          rows: [
            isTester && {
              key: 'debugMode',
              label: t('debug.debugMode'),
              rightComponent: 'arrow',
              testID: getTestId(t('debug.debugMode')),
              onPressRow: () => navigate('DebugMode'),
            },
            isTester &&
              buildConfig.ENV !== ENV.PRODUCTION &&
              !!phone && {
                key: 'unbind phone',
                label: `User Phone: ${phone.nationalNumber}`,
                rightComponent: 'label',
                rightLabel: 'Unbind',
                // Reached only in tester mode, outside production and with a phone in the profile.
                onPressRow: () => dispatch(SessionActions.unbindLoginRequest('phone')),
              },
          ],
        },
      ]}
    />
  );
}

/**
 * The label is already translated, so the id changes with the language: a label `About` gives
 * `about-us-About-row`.
 */
const getTestId = (label: string) => `about-us-${label}-row`;

const TAPS_TO_ENABLE = 7;

/** Enables tester mode after several taps. It stays enabled until the screen closes. */
function useTesterModeUnlock() {
  // A ref, because counting a tap needs no render; only the state change on the last tap does.
  const tapsRef = useRef(0);
  const [isTester, setTester] = useState(false);
  const countTap = () => {
    tapsRef.current++;
    // Equality makes this fire once: taps 1 to 6 only count, tap 7 sets the state, and tap 8 finds
    // 8 and does nothing.
    if (tapsRef.current === TAPS_TO_ENABLE) setTester(true);
  };
  return { isTester, countTap };
}
