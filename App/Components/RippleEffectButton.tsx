import type { ReactNode } from 'react';
import { Pressable, type StyleProp, type ViewStyle } from 'react-native';
import { os } from '@/Platform/os';
import { Button } from './Button';

type Props = {
  label: string;
  onPress?: () => void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  children: ReactNode;
};

/** Answers a press the way the phone does: with a ripple on Android, by fading on iOS. */
export const RippleEffectButton = (props: Props) =>
  os === 'android' ? <RippleButton {...props} /> : <Button {...props} />;

/** Without any word on its edge none is drawn, and one in the ground is hidden by a button that has a colour. */
const ripple = { borderless: false, foreground: true };

const RippleButton = ({ label, ...props }: Props) => (
  <Pressable
    android_ripple={ripple}
    accessibilityRole="button"
    accessibilityLabel={label}
    {...props}
  />
);
