/*
 * Puts two icons into the header of a box. One opens the search limited to this sphere's box, the
 * other lets the user pick files and hands them to the upload. The picker runs inside `press`,
 * under a key that holds the box id, and what it yields is dispatched together with the folder
 * shown at that moment.
 */
import { useNavigation } from '@react-navigation/native';
import { os } from '../../device/application';
import type { Picked } from '../../device/files/picked';
import { pickDocuments, pickFromGallery } from '../../device/files/pickers';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { getOrgIdSelector } from '../../spheres/selectors';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { press } from '../../store/press';
import { DropDownHolder } from '../../ui/dialogs/DropDownHolder';
import { HeaderDoubleIconRight } from '../../ui/headers/HeaderDoubleIconRight';
import { openRoute } from '../../ui/routes/openRoute';
import { selectBox } from '../selectors';
import type { OpenBox } from '../types';
import { postUploadBoxResources } from '../upload';

/** The search in this box, and the upload into the folder shown. */
export function BoxHeaderRight({ externalId, boxId }: OpenBox) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const orgId = useAppSelector((state) => getOrgIdSelector(state, { externalId }));
  // Null stands for the root, also while no listing has set a current folder; the upload sends it
  // on as the parent.
  const folderId = useAppSelector((state) => selectBox(state, boxId).currentDir?.id ?? null);

  const search = () =>
    openRoute(navigation, 'UnifiedSearch', {
      scope: 'SPHERE',
      category: 'boxresources',
      sphereId: externalId,
      ...(orgId ? { orgId: Number(orgId) } : {}),
    });

  // Called once for each file that fails, so a batch of three with two failures shows the message
  // twice.
  const tellFailure = () =>
    DropDownHolder.showErrorMessage(t('error-interjection-default'), t('error-upload'));
  // Returns a handler and doesn't start picking itself, so that both sources can share the steps
  // that follow.
  const uploadFrom = (pick: () => Promise<Picked[]>) => () =>
    press(`box ${boxId} picker`, async () => {
      // `folderId` comes from the render in which the press happened, so the files go there even
      // if the box moves on while the picker is open. An empty pick ends in the upload without any
      // action.
      dispatch(postUploadBoxResources({ externalId, boxId, folderId }, await pick(), tellFailure));
    });
  const uploadDocuments = uploadFrom(() => pickDocuments({ multiple: true }));
  // The document picker of iOS doesn't show the photos.
  const chooseSource = () =>
    openRoute(navigation, 'ActionMenuModal', {
      buttonsData: [
        {
          name: t('common-access-documents'),
          icon: 'folder',
          isAsync: true,
          onPress: uploadDocuments,
        },
        {
          name: t('common-access-gallery'),
          icon: 'gallery',
          isAsync: true,
          onPress: uploadFrom(() => pickFromGallery('HighestQuality')),
        },
      ],
    });

  return (
    <HeaderDoubleIconRight
      firstIcon={{ icon: 'search', iconSize: 22, onPress: search }}
      secondIcon={{ icon: 'upload', onPress: os === 'ios' ? chooseSource : uploadDocuments }}
    />
  );
}
