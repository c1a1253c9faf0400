/**
 * Names an element for tests: `<View {...testProps('about-us-row')}>`. Screen readers never say it;
 * what they say is the element's label.
 */
export const testProps = (identifier: string) => ({ testID: identifier });
