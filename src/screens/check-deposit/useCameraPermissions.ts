import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { linking, permissions } from '@ledgora/platform';
import { useDialog } from '#components/dialogs';
import { getItem, PersistentStorageKey, saveItem } from '#core/storage';
import { cameraPermissionStrings } from './strings';

const key = PersistentStorageKey.CameraPermissionBlocked;

function warn(step: string, message: string, error: unknown) {
  Observability.logger.warn({ tags: ['useCameraPermissions', step], message, error });
}

/** Android says only right after the prompt that it won't ask again, so the app stores that. */
async function hasObservedBlockedAndroidCameraPermission() {
  try {
    return (await getItem<unknown>(key)) === true;
  } catch (error) {
    warn(
      'hasObservedBlockedAndroidCameraPermission',
      'Failed to read blocked camera permission state',
      error,
    );
    return false;
  }
}
async function saveAndroidCameraPermissionBlocked(isBlocked: boolean) {
  try {
    await saveItem(key, isBlocked);
  } catch (error) {
    warn(
      'saveAndroidCameraPermissionBlocked',
      'Failed to save blocked camera permission state',
      error,
    );
  }
}

/** Asks for permission to use the camera, and explains what to do if it is denied. */
export function useCameraPermissions() {
  const [i18n] = useI18n(cameraPermissionStrings);
  const { showDialog, hideDialog } = useDialog();

  function showBlockedCameraAccessDialog() {
    showDialog({
      title: i18n.translate('CameraPermissions.OpenSettings.title'),
      body: i18n.translate('CameraPermissions.OpenSettings.message'),
      layout: 'vertical',
      actions: [
        {
          label: i18n.translate('CameraPermissions.OpenSettings.continue'),
          variant: 'primary',
          onPress() {
            hideDialog();
            linking
              .openSettings()
              .catch((error) =>
                warn('showBlockedCameraAccessDialog', 'Failed to open settings', error),
              );
          },
        },
        {
          label: i18n.translate('CameraPermissions.OpenSettings.cancel'),
          variant: 'tertiary',
          onPress: hideDialog,
        },
      ],
    });
  }

  const showNotAvailableDialog = () =>
    showDialog({
      body: i18n.translate('CameraPermissions.NotAvailable.message'),
      actions: [
        {
          label: i18n.translate('CameraPermissions.NotAvailable.ok'),
          variant: 'tertiary',
          onPress: hideDialog,
        },
      ],
    });

  async function request(onGranted: () => Promise<void>) {
    const answer = await permissions.request('camera');
    await saveAndroidCameraPermissionBlocked(answer === 'blocked' || answer === 'limited');
    if (answer === 'granted') await onGranted();
    else if (answer === 'unavailable') showNotAvailableDialog();
  }

  return {
    /** Resolves after `onGranted` has, if it was called; it doesn't wait for a dialog. */
    async checkPermission(onGranted: () => Promise<void>) {
      switch (await permissions.check('camera')) {
        case 'granted':
          await saveAndroidCameraPermissionBlocked(false);
          return onGranted();
        case 'denied':
          if (await hasObservedBlockedAndroidCameraPermission())
            return showBlockedCameraAccessDialog();
          return request(onGranted);
        case 'unavailable':
          return showNotAvailableDialog();
        default:
          return showBlockedCameraAccessDialog();
      }
    },
  };
}
