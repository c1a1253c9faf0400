/*
 * Shows the number of comments as a heading for screen readers too. The count is passed to the
 * translator as a parameter, so the wording for a number belongs in the translations, and zero
 * gets no special case here.
 */
import { Text } from 'react-native';
import { useTranslate } from '@/I18n/translator';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

/** The heading above an article's comments. */
export function CommentHeader({ commentCount }: { commentCount: number }) {
  const t = useTranslate();
  return (
    <Text allowFontScaling={false} role="heading" style={useThemeStyle(styles).title}>
      {t('commentCount', { count: commentCount })}
    </Text>
  );
}

const styles = StyleFactory.createStyle(({ style }) => ({
  title: { ...style.p1, marginTop: 20, marginHorizontal: Metrics.spaceHorizontal },
}));
