import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { Button } from '../Button';

/** A button in a header, with room for a finger: Android's headers cut off what `hitSlop` would add. */
export const HeaderButton = ({ style, ...props }: ComponentProps<typeof Button>) => (
  <Button style={[styles.room, style]} {...props} />
);

const styles = StyleSheet.create({
  room: { minWidth: 48, minHeight: 48, justifyContent: 'center' },
});
