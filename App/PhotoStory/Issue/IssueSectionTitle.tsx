/*
 * Shows a block's title, or a translated default when the title is empty. The block index appears
 * just in the test ID, which keeps the titles of several blocks apart in tests.
 */
import { Text } from 'react-native';
import { testProps } from '@/Components/testProps';
import { useTranslate } from '@/I18n/translator';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

/** The title above the articles of a block. */
export function IssueSectionTitle({ title, blockIndex }: { title: string; blockIndex: number }) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  return (
    <Text
      allowFontScaling={false}
      style={style.title}
      {...testProps(`issuePage-issueListTitle${blockIndex}-text`)}
    >
      {title || t('relatedArticles')}
    </Text>
  );
}

/**
 * The text style comes from the theme, while the spacing is the same in each theme.
 */
const styles = StyleFactory.createStyle(({ style }) => ({
  title: {
    ...style.p2,
    marginTop: Metrics.largeSpace,
    marginHorizontal: Metrics.mediumSpace,
  },
}));
