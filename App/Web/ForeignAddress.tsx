/*
 * Renders an address as one centred line on the theme's foreground colour. It shows the text
 * exactly as it gets it, so the caller decides which address to pass.
 */
import { Text } from 'react-native';
import { testProps } from '@/Components/testProps';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

/** Stands over a stranger's page where no header tells whose it is. */
export function ForeignAddress({ address }: { address: string }) {
  const style = useThemeStyle(styles);
  // A long address is cut at its end, so its start stays visible.
  return (
    <Text numberOfLines={1} style={style.address} {...testProps('webview-foreign-address')}>
      {address}
    </Text>
  );
}

const styles = StyleFactory.createStyle(({ style, colors }) => ({
  address: {
    ...style.p3Dim,
    paddingHorizontal: Metrics.spaceHorizontal,
    paddingVertical: Metrics.smallSpace,
    textAlign: 'center',
    backgroundColor: colors.foreground,
  },
}));
