/*
 * Renders a card's title as link text in the theme's heading style, with a test ID built from
 * screen and index. Index 3 with the default screen gives `articleList-articleTitle3-text`.
 */
import type { StyleProp, TextStyle } from 'react-native';
import { cardTitleProps } from '@/Components/cardTitleProps';
import { LinkText } from '@/Components/Text/LinkText';
import { testProps } from '@/Components/testProps';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

type Props = {
  title: string;
  listIndex: number;
  /** Prefix of the test ID. */
  screen?: string;
  /**
   * Set after `cardTitleProps`, so it replaces a limit from there even when undefined.
   */
  numberOfLines?: number;
  style?: StyleProp<TextStyle>;
};

export function CardTitle({
  title,
  listIndex,
  screen = 'articleList',
  numberOfLines,
  style: customStyle,
}: Props) {
  const style = useThemeStyle(styles);
  return (
    <LinkText
      {...testProps(`${screen}-articleTitle${listIndex}-text`)}
      {...cardTitleProps}
      allowFontScaling={false}
      numberOfLines={numberOfLines}
      style={[style.title, customStyle]}
    >
      {title}
    </LinkText>
  );
}

const { titleFontSize, titleLineHeight } = Metrics.listItem;

/**
 * The size and line height must follow the spread, otherwise those of `h3` would win.
 */
const styles = StyleFactory.createStyle(({ style }) => ({
  title: { ...style.h3, fontSize: titleFontSize, lineHeight: titleLineHeight },
}));
