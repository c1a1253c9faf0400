/*
 * Offers gallery rows that simulate a blocked permission, open the prompt for it and show how
 * often the prompt has called back.
 */
import { useState } from 'react';
import { MenuRow } from '@/Components/MenuRow/MenuRow';
import { browserDevice } from '@/Platform/BrowserOnly/browserDevice.web';
import { handleNoPermission } from '@/Settings/PermissionPrompt/handleNoPermission';

/** A row that opens the app's prompt for a blocked permission. */
function PermissionRow({ permissionType }: { permissionType: 'location' | 'photo' }) {
  const [responses, setResponses] = useState(0);
  const request = () => {
    // Set on each press and before the handler runs, so that the prompt meets a blocked permission
    // even if the state was changed in between.
    browserDevice.setPermission(permissionType, 'blocked');
    handleNoPermission({
      permissionType,
      requester: 'Gallery',
      required: true,
      // The callback may run after later renders, so it counts up from the current state and not
      // from the number that was rendered when the row was pressed.
      callbackAfterPrompt: () => setResponses((count) => count + 1),
    });
  };
  return (
    <MenuRow
      label={permissionType}
      rightComponent="label"
      rightLabel={String(responses)}
      onPressRow={request}
    />
  );
}

export const permissionPrompt = {
  'blocked permissions, with the number of responses': (
    <>
      <PermissionRow permissionType="location" />
      <PermissionRow permissionType="photo" />
    </>
  ),
};
