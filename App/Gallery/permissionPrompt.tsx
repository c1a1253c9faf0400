import { useState } from 'react';
import { MenuRow } from '@/Components/MenuRow/MenuRow';
import { browserDevice } from '@/Platform/BrowserOnly/browserDevice.web';
import { handleNoPermission } from '@/Settings/PermissionPrompt/handleNoPermission';

/** No screen lacks a permission that it would ask for this way. */
function Asking({ permissionType }: { permissionType: 'location' | 'photo' }) {
  const [answers, setAnswers] = useState(0);
  const ask = () => {
    browserDevice.setPermission(permissionType, 'blocked');
    handleNoPermission({
      permissionType,
      requester: 'Gallery',
      required: true,
      callbackAfterPrompt: () => setAnswers((all) => all + 1),
    });
  };
  return (
    <MenuRow
      label={permissionType}
      rightComponent="label"
      rightLabel={String(answers)}
      onPressRow={ask}
    />
  );
}

export const permissionPrompt = {
  'blocked, and how often the reader has answered': (
    <>
      <Asking permissionType="location" />
      <Asking permissionType="photo" />
    </>
  ),
};
