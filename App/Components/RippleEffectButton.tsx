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

/** A button with the platform's press effect: a ripple on Android, fading on iOS. */
export const RippleEffectButton = (props: Props) =>
  os === 'android' ? <RippleButton {...props} /> : <Button {...props} />;

/** Android shows no ripple if `borderless` is missing. `foreground` shows the ripple above the background. */
const ripple = { borderless: false, foreground: true };

const RippleButton = ({ label, ...props }: Props) => (
  <Pressable
    android_ripple={ripple}
    accessibilityRole="button"
    accessibilityLabel={label}
    {...props}
  />
);
