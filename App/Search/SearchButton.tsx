/*
 * Imitates the search field in the header, but takes no input: a tap is tracked and then opens the
 * search screen. The look comes from `searchScreenStyle`, which the real field uses too, so both
 * change together.
 */
import { Image, Text } from 'react-native';
import { Tracker } from '@/Analytics/Tracker';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { Button } from '@/Components/Button';
import { testProps } from '@/Components/testProps';
import { useTranslate } from '@/I18n/translator';
import { useNavigation } from '@/Navigation/useNavigation';
import { useSelector } from '@/Store/hooks';
import { searchScreenStyle } from '@/Themes/ApplicationStyles';
import { Colors } from '@/Themes/Colors';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { searchPlaceholderSelector } from './HotTagsRedux';

/** A button that opens the search screen. It looks like a text field and shows a popular search term. */
export function SearchButton() {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const { navigate } = useNavigation();
  // The selector gives undefined while there are no popular terms, and the translated hint steps
  // in. The result is both the visible text and the label for screen readers.
  const text = useSelector(searchPlaceholderSelector) ?? t('searchPlaceholder');
  return (
    <Button
      label={text}
      accessibilityRole="search"
      style={style.entrance}
      onPress={() => {
        Tracker.trackEvent(EVT_CATEGORY.HEADER, EVT_ACTION.TAP_SEARCH_BOX);
        // Passes no term along, so the popular term on the button is a suggestion and is not
        // searched for by this tap.
        navigate('Search');
      }}
      {...testProps('home-searchBar-touchable')}
    >
      <Text numberOfLines={1} allowFontScaling={false} style={style.text}>
        {text}
      </Text>
      <Image source={Images.vxSearch} style={style.searchIcon} />
    </Button>
  );
}

const styles = StyleFactory.createStyle((theme) => {
  // Taking `lineHeight` from the container's height centers the single line vertically, and it
  // follows when that height changes.
  const { container, entranceTextInput, searchIcon } = searchScreenStyle(theme);
  return {
    entrance: { ...container, flex: 1 },
    text: {
      ...entranceTextInput,
      paddingVertical: 0,
      paddingRight: Metrics.xsmallSpace,
      lineHeight: container.height,
      color: Colors.vx_search_placeholderbkColor,
    },
    searchIcon,
  };
});
