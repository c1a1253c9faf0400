import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { Button } from '../Button';

/** A header button with a large touch area. `hitSlop` would have no effect in Android's headers. */
export const HeaderButton = ({ style, ...props }: ComponentProps<typeof Button>) => (
  <Button style={[styles.touchArea, style]} {...props} />
);

const styles = StyleSheet.create({
  touchArea: { minWidth: 48, minHeight: 48, justifyContent: 'center' },
});
