/** Types for `react-dom`, which has none of its own. The app only uses `createPortal`. */
declare module 'react-dom' {
  export function createPortal(
    children: import('react').ReactNode,
    container: Element,
  ): import('react').ReactPortal;
}
