/*
 * Gives header buttons on both sides the same icon size and horizontal padding.
 */
import { Metrics } from '@/Themes/Metrics';

const icon = { width: 24, height: 24 };
const wrapper = { paddingHorizontal: Metrics.spaceHorizontal };

export const HeaderButtonStyles = {
  leftIcon: { icon, wrapper },
  rightIcon: { icon, wrapper, placeholder: { width: 12 } },
};
