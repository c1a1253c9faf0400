/*
 * Builds a menu section of tester tools as row data. Switch positions and labels come from the
 * Redux store, and the row handlers dispatch an action, navigate to a screen or open a URL. The
 * rows keep no state of their own: a dispatched action changes the store, the selectors then
 * re-render the hook, and the rows are built again with the new values.
 */
import { ENV } from '@/Backend/AppConstants';
import { AppActions } from '@/Backend/AppRedux';
import { buildConfig } from '@/Backend/buildConfig';
import { DefaultAppConfig } from '@/Backend/DefaultAppConfig';
import type { MenuSection } from '@/Components/MenuRow/MenuPage';
import { useNavigation } from '@/Navigation/useNavigation';
import { openURL } from '@/Platform/Linking/links';
import { ReviewActions } from '@/Settings';
import { useDispatch, useSelector } from '@/Store/hooks';

const { ENV: env, DEEPLINK_DEMO_BASE_URL, WEBVIEW_DEMO_BASE_URL } = buildConfig;

/**
 * Two of the rows come from hooks called inside the array literal, so those calls must stay
 * unconditional. The staging row is a plain object and may depend on the environment; outside
 * staging its array entry is `false`.
 */
export function useTesterSettingsSection(): MenuSection {
  const dispatch = useDispatch();
  const { navigate } = useNavigation();
  const { showDebugDialog, showDarkModeToggle } = useSelector(({ app }) => app);
  return {
    key: 'FeatureConfig',
    hasBottomDivider: true,
    rows: [
      useAbTestBucketRow(),
      useReviewPromptRow(),
      {
        key: 'dataEvents',
        label: 'Data Events Dialog',
        rightComponent: 'switch',
        switchValue: showDebugDialog,
        onSwitchValueChange: (isOn) => dispatch(AppActions.toggleDebugDialog(isOn)),
      },
      {
        key: 'deepLinkDemo',
        label: 'DeepLink Demo',
        rightComponent: 'arrow',
        onPressRow: () => openURL(`${DEEPLINK_DEMO_BASE_URL}/deeplink/index.html`),
      },
      {
        key: 'webViewTest',
        label: 'WebView Test',
        rightComponent: 'arrow',
        onPressRow: () => navigate('WebviewTestScreen'),
      },
      {
        key: 'webViewDemo',
        label: 'WebView Demo',
        rightComponent: 'arrow',
        onPressRow: () =>
          navigate('WebView', { url: `${WEBVIEW_DEMO_BASE_URL}/sdk/zabro/demo/demo.html` }),
      },
      {
        key: 'promptMessageTest',
        label: 'Prompt Message Test',
        rightComponent: 'arrow',
        onPressRow: () => navigate('PromptMessageTest'),
      },
      env === ENV.STAGING && {
        key: 'darkModeToggle',
        label: 'Show Dark Mode Toggle',
        rightComponent: 'switch',
        switchValue: showDarkModeToggle,
        onSwitchValueChange: (isOn) => dispatch(AppActions.toggleDarkModeButton(isOn)),
      },
    ],
  };
}

const buckets = ['default', '00000', '00001', '00002', '00003', '00004'];

/** A row with the A/B test bucket. A tap selects the next bucket. "default" uses the bucket of the remote config. */
function useAbTestBucketRow() {
  const dispatch = useDispatch();
  const bucketId = useSelector(({ app }) => app.bucketId);
  // An unknown bucket has index -1, so the next index is 0, which is "default". After "00004" at
  // index 5, index 6 is undefined and `??` wraps around to "default". From "00001" a tap leads to
  // "00002".
  const next = buckets[buckets.indexOf(bucketId) + 1] ?? 'default';
  return {
    key: 'bucket',
    label: 'Bucket',
    rightComponent: 'label',
    rightLabel: bucketId,
    selectable: true,
    onPressRow: () => dispatch(AppActions.setBucketId(next, next !== 'default')),
  } as const;
}

/** A switch that makes the review prompt due. The prompt then opens when the tester closes an article. */
function useReviewPromptRow() {
  const dispatch = useDispatch();
  const openDays = useSelector(({ review }) => review.totalOpenAppDays);
  // The default applies both when the config has no `popUpReview` and when that object lacks
  // `firstShowDuration`.
  const { firstShowDuration = DefaultAppConfig.popUpReview.firstShowDuration } =
    useSelector(({ app }) => app.appConfig.popUpReview) ?? {};
  // With a duration of 5, the switch is off at 4 open days and on at 5.
  const isDue = openDays >= firstShowDuration;
  return {
    key: 'review',
    label: 'Review pop up',
    rightComponent: 'switch',
    switchValue: isDue,
    isDisabled: isDue,
    // Ignores the new switch value, because the switch can only be turned on: it is disabled once
    // the prompt is due.
    onSwitchValueChange: () =>
      dispatch(
        ReviewActions.setRemainingReviewShownDurationType('firstShowDuration', firstShowDuration),
      ),
  } as const;
}
