/*
 * Renders up to three icon buttons in a row. The comment and bookmark buttons appear only if their
 * handlers are given, while the share button is present in every case. Presses go to the caller's
 * handlers, and a bookmark press is also sent to GTM first. The icons take their colour from the
 * nearest theme context, so a parent can override the theme for the whole row.
 */
import { type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { APP_GTM_EVENT } from '@/Analytics/GTMConstants';
import { GTMTracker } from '@/Analytics/GTMTracker';
import { Button } from '@/Components/Button';
import { ShareButton } from '@/Components/Share/ShareButton';
import { testProps } from '@/Components/testProps';
import { useTranslate } from '@/I18n/translator';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { ThemedTintImage } from '@/Themes/ThemedImage';
import type { Theme } from '@/Themes/themes';
import { type BarArticle, getGtmEventPayload } from './ArticleInput';

export type ActionButtonsProps = {
  /**
   * Used only for the tracking payload. While it is undefined, a bookmark press still works and
   * sends empty strings for the article's fields.
   */
  article?: BarArticle;
  /**
   * An empty url passes enabled as false to the share button, for example while there is nothing
   * to share yet.
   */
  shared: { url: string; message: string; footer?: string };
  /** Called before the share sheet opens. */
  onPressShare?: () => void;
  isBookmarked?: boolean;
  /** If undefined, the bookmark button is hidden. */
  onPressBookmarkButton?: () => void;
  /** Prefix of the buttons' test IDs. */
  testIdScreenName: string;
};

/**
 * ArticleActionBar passes this handler on by spreading its own props, so a bar with comments
 * disabled has no comment button either.
 */
type Props = ActionButtonsProps & { onPressCommentButton?: () => void };

/** The comment, bookmark and share buttons of an article. */
export function ActionButtons({
  article,
  shared,
  onPressShare,
  isBookmarked = false,
  onPressBookmarkButton,
  onPressCommentButton,
  testIdScreenName,
}: Props) {
  const t = useTranslate();
  const bookmark = () => {
    GTMTracker.trackEvent(APP_GTM_EVENT.BOOKMARK, getGtmEventPayload(article));
    onPressBookmarkButton?.();
  };
  // With the prefix 'story' and the name 'share', the result is 'story-actionBar-share-button'.
  const testId = (name: string) => `${testIdScreenName}-actionBar-${name}-button`;
  return (
    <View style={styles.buttons}>
      {onPressCommentButton && (
        <Button
          label={t('comment')}
          onPress={onPressCommentButton}
          style={styles.button}
          {...testProps(testId('comment'))}
        >
          <Icon source={Images.icoCommentBar} />
        </Button>
      )}
      {onPressBookmarkButton && (
        <Button
          label={t('bookmark')}
          aria-selected={isBookmarked}
          onPress={bookmark}
          style={styles.button}
          {...testProps(testId('bookmark'))}
        >
          {isBookmarked ? (
            <Icon source={Images.icoBookmark.on} tint={({ colors }) => colors.highlight} />
          ) : (
            <Icon source={Images.icoBookmark.off} />
          )}
        </Button>
      )}
      <ShareButton
        {...shared}
        enabled={shared.url !== ''}
        fireTracker={onPressShare}
        image={<Icon source={Images.icoShareBottom} />}
        testPropsId={testId('share')}
      />
    </View>
  );
}

/**
 * Returns undefined in the light theme, so no tint colour is given there. The dark theme uses the
 * secondary text colour.
 */
const getDarkModeTint = ({ colors, getValue }: Theme) =>
  getValue({ light: undefined, dark: colors.secondaryText2 });

/**
 * Reads styles, which is declared further down. This works because the component first runs after
 * the module has loaded.
 */
const Icon = ({ source, tint = getDarkModeTint }: IconProps) => (
  <ThemedTintImage source={source} style={styles.icon} tintColorMapping={tint} />
);
type IconProps = { source: ImageSourcePropType; tint?: (theme: Theme) => string | undefined };

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', marginRight: 10 },
  button: { width: 30, height: 30, alignItems: 'center', justifyContent: 'center' },
  icon: { width: Metrics.smallIconDimen, height: Metrics.smallIconDimen },
});
