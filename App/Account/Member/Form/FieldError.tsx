/*
 * Shows a translated error text, or nothing at all when there is no reason.
 */
import { Text } from 'react-native';
import { type PlainTextKey, useTranslate } from '@/I18n/translator';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

/**
 * The falsy types let a caller write `isFailed && 'someKey'` directly. No space is reserved
 * without a reason, so the content below moves when one appears.
 */
type Props = { reason: PlainTextKey | false | null | undefined };

/** The error message below a text field. */
export function FieldError({ reason }: Props) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  if (!reason) return null;
  return (
    <Text allowFontScaling={false} style={style.text}>
      {t(reason)}
    </Text>
  );
}

const styles = StyleFactory.createStyle(({ style }) => ({
  text: { ...style.error, marginTop: 4 },
}));
