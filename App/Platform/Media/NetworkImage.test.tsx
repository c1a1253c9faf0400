import { render } from '@testing-library/react-native';
import { NetworkImage } from './NetworkImage';

test('an empty address of a thumbnail leaves the placeholder in its place', async () => {
  const { container } = await render(
    <NetworkImage uri="/1.webp" thumbnailUrl="" placeholder={7} fit="cover" />,
  );
  const [picture] = container.queryAll(({ type }) => type.includes('ExpoImage'));
  expect(picture?.props.placeholder).toMatchObject([{ uri: expect.stringMatching(/./) }]);
});
