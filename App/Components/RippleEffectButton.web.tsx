// Browsers have no ripple effect.
export { Button as RippleEffectButton } from './Button';
