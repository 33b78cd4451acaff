import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useEffectEvent } from 'react';
import { findCharterByEntity, getChartersSelector } from '../session/notices';
import { useAppSelector } from '../store/hooks';
import { openRoute } from '../ui/routes/openRoute';
import { useClosing } from '../ui/routes/useClosing';

/**
 * For a screen inside an organization (a numeric id) or a sphere (a text), whichever door led there:
 * a charter that is still to be accepted lies over it, and whoever puts it off leaves the screen.
 */
export function useCharter(entityId: number | string = '') {
  const navigation = useNavigation();
  const { close } = useClosing();
  const charter = useAppSelector((state) =>
    findCharterByEntity(entityId, getChartersSelector(state)),
  );
  const charterId = charter?.id;

  const show = useEffectEvent((charteId: number | string) => {
    const type = charter?.entity_type ?? '';
    const afterLater = () => close();
    openRoute(navigation, 'CharterModal', { charteId, id: entityId, type, afterLater });
  });
  useFocusEffect(
    useCallback(() => {
      if (charterId !== undefined) show(charterId);
    }, [charterId]),
  );
}
