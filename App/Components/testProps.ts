/** Sets an element's test ID: `<View {...testProps('about-us-row')}>`. Screen readers don't read it. */
export const testProps = (identifier: string) => ({ testID: identifier });
