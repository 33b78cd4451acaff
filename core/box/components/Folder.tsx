/*
 * Shows a folder as a row that loads a listing when pressed. The same row serves two ends: in the
 * list it leads into the folder, and as the current folder it leads to the parent, with a return
 * arrow and a larger title.
 */
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import type { BoxResourceEntity } from '../../tables/box';
import { COLOR_BLACK_DEFAULT } from '../../theme/theme';
import { KvIcon } from '../../ui/KvIcon';
import { textStyles } from '../../ui/styles/textStyles';
import { getContent } from '../requests';
import { selectComingFolder } from '../selectors';
import type { OpenBox } from '../types';
import { BoxRow } from './BoxRow';

type Props = {
  folder: BoxResourceEntity;
  box: OpenBox;
  color: string;
  /** The folder that is shown: its row leads back up. */
  isCurrent?: boolean;
};

export function Folder({ folder, box, color, isCurrent = false }: Props) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const { name, childs, isRestricted, is_locked, hasLockedParents, breadcrumb } = folder;
  // For a current folder 12 with parent 5 this is 5; without a parent it is null, the root. In the
  // list it is 12 itself.
  const leadsTo = isCurrent ? (folder.parent_id ?? null) : folder.id;
  // Undefined means that nothing is loading and null that the root is, so the strict comparison
  // matters: a loose one would keep a row that leads to the root busy for good.
  const isBusy = useAppSelector((state) => selectComingFolder(state, box.boxId) === leadsTo);
  const lock = { icon: 'lock', color: COLOR_BLACK_DEFAULT, isLarge: !!breadcrumb?.length };
  return (
    <BoxRow
      title={name}
      subtitle={childs && t('sphereTools-box-files', { count: childs.length })}
      icon={isRestricted ? 'folder-restricted' : 'folder'}
      iconColor={color}
      badge={is_locked || hasLockedParents ? lock : undefined}
      isBusy={isBusy}
      onPress={() => dispatch(getContent(box, leadsTo))}
      {...(isCurrent && {
        label: t('box-leave-folder', { name }),
        lead: <KvIcon name="return-arrow" size={24} />,
        iconSize: 34,
        titleStyle: [textStyles.h2, { color }],
      })}
    />
  );
}
