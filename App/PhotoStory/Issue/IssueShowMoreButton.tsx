/*
 * Shows a button that leads from a block to the screen with its full article list. The tap handler
 * gathers the block's identifiers, its title and the web host as route parameters, then tracks the
 * tap.
 */
import { Text } from 'react-native';
import { Button } from '@/Components/Button';
import { useTranslate } from '@/I18n/translator';
import { useNavigation } from '@/Navigation/useNavigation';
import { useStore } from '@/Store/hooks';
import { Colors } from '@/Themes/Colors';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { ThemedTintImage } from '@/Themes/ThemedImage';
import type { IssueBlock, IssueDetail } from './Issue';
import type { IssueTracking } from './IssueTracking';

type Props = {
  block: IssueBlock<'featured' | 'related'>;
  blockIndex: number;
  issue: IssueDetail;
  tracking: IssueTracking;
};

/** Opens the screen with all articles of a block. */
export function IssueShowMoreButton({ block, blockIndex, issue: { issueId }, tracking }: Props) {
  // Used twice: as the button's label and as its visible text.
  const label = useTranslate()('loadMoreArticle');
  const style = useThemeStyle(styles);
  const { getState } = useStore();
  const { navigate } = useNavigation();
  const openMore = () => {
    const { blockId, title } = block;
    // Read at the moment of the tap instead of through a selector, so config changes don't render
    // the button again. A null host becomes undefined, which fits the optional parameter of the
    // target screen.
    const webHost = getState().app.appConfig.webHost ?? undefined;
    // The title may be empty here, since the target screen substitutes its own default.
    navigate('IssueMore', { issueId, blockIndex, blockId, title, webHost });
    tracking.trackMoreArticlesTap(blockIndex);
  };
  return (
    <Button label={label} onPress={openMore} style={style.button}>
      <ThemedTintImage
        source={Images.icoReloadStroke}
        tintColorMapping={({ colors }) => colors.primaryText}
      />
      <Text allowFontScaling={false} style={style.text}>
        {label}
      </Text>
    </Button>
  );
}

const styles = StyleFactory.createStyle(({ style }) => ({
  button: {
    width: 183,
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    alignSelf: 'center',
    marginTop: Metrics.mediumSpace,
    marginBottom: Metrics.xlargeSpace,
    borderWidth: 1,
    borderColor: Colors.grey500,
  },
  text: style.p2,
}));
