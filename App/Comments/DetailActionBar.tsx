import { View } from 'react-native';
import { APP_GTM_EVENT } from '@/Analytics/GTMConstants';
import { GTMTracker } from '@/Analytics/GTMTracker';
import { Button } from '@/Components/Button';
import { ShareButton } from '@/Components/Share/ShareButton';
import { testProps } from '@/Components/testProps';
import { useTexts } from '@/I18n/translator';
import { os } from '@/Platform/os';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { ThemedTintImage } from '@/Themes/ThemedImage';
import type { Theme } from '@/Themes/themes';

type Props = {
  /** What is read; nothing as long as it is unknown. */
  article?: { articleId: string; mainCategory: string; title: string };
  shared: { url: string; message: string; footer?: string };
  /** Hears of the press before the share sheet opens. */
  onPressShare: () => void;
  isBookmarked: boolean;
  /** Without it there is nothing to keep, and no button for it. */
  onPressBookmark?: () => void;
  /** Begins the test identifiers. */
  testIdScreenName: string;
};

/** Lies below what is read: the reader keeps it, or passes it on. */
export function DetailActionBar({
  article,
  shared,
  onPressShare,
  isBookmarked,
  onPressBookmark,
  testIdScreenName,
}: Props) {
  const t = useTexts();
  const style = useThemeStyle(styles);
  const bookmark = () => {
    GTMTracker.trackEvent(APP_GTM_EVENT.BOOKMARK, {
      ContentID: article?.articleId ?? '',
      ContentType: article?.mainCategory ?? '',
      Content: article?.title ?? '',
    });
    onPressBookmark?.();
  };
  return (
    <View style={style.bar}>
      <View style={style.input} />
      {onPressBookmark && (
        <Button
          label={t('bookmark')}
          accessibilityState={{ selected: isBookmarked }}
          onPress={bookmark}
          style={style.button}
          {...testProps(`${testIdScreenName}-actionBar-bookmark-button`)}
        >
          <ThemedTintImage
            source={isBookmarked ? Images.icoBookmark.on : Images.icoBookmark.off}
            style={style.icon}
            tintColorMapping={isBookmarked ? ({ colors }) => colors.highlight : dimInTheDark}
          />
        </Button>
      )}
      <ShareButton
        {...shared}
        enabled={shared.url !== ''}
        fireTracker={onPressShare}
        image={
          <ThemedTintImage
            source={Images.icoShareBottom}
            style={style.icon}
            tintColorMapping={dimInTheDark}
          />
        }
        testPropsId={`${testIdScreenName}-actionBar-share-button`}
      />
    </View>
  );
}

const dimInTheDark = ({ colors, getValue }: Theme) =>
  getValue({ light: undefined, dark: colors.secondaryText2 });

/** An iPhone's own bar is thin: it needs less room than the system keeps free for it. */
const roomBelow =
  os === 'ios' ? Math.min(25, Metrics.bottomSafeAreaPadding) : Metrics.bottomSafeAreaPadding;

const styles = StyleFactory.createStyle(({ colors }) => ({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: 9,
    paddingRight: 19,
    paddingTop: 6,
    paddingBottom: 6 + roomBelow,
    borderTopWidth: 1,
    borderTopColor: colors.divider,
    backgroundColor: colors.foreground,
  },
  input: { flex: 1, minHeight: 30 },
  button: { width: 30, height: 30, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 24, height: 24 },
}));
