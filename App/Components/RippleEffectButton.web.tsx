// Browsers draw no ripple.
export { Button as RippleEffectButton } from './Button';
