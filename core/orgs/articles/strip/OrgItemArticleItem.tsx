import { useNavigation } from '@react-navigation/native';
import { StyleSheet } from 'react-native';
import type { ArticleEntity } from '../../../tables/articles';
import { COLOR_BLACK_DEFAULT, COLOR_GREY_LIGHT, SPACING_XS } from '../../../theme/theme';
import { Touchable } from '../../../ui/buttons/Touchable';
import { KvIcon } from '../../../ui/KvIcon';
import { KvText } from '../../../ui/KvText';
import { usePictureSource } from '../../../ui/links/usePictureSource';
import { RemoteImage } from '../../../ui/media/RemoteImage';
import { openPortalArticle } from '../../openPortal';

export function OrgItemArticleItem({ item, orgId }: { item: ArticleEntity; orgId: number }) {
  const navigation = useNavigation();
  const logo = usePictureSource(item.logo);
  return (
    <Touchable onPress={() => openPortalArticle(navigation, orgId, item.id)} style={styles.tile}>
      {item.logo ? (
        <RemoteImage source={logo} contentFit="contain" accessible={false} style={styles.logo} />
      ) : (
        <KvIcon name="article" size={24} color={COLOR_BLACK_DEFAULT} />
      )}
      <KvText numberOfLines={2} style={styles.title}>
        {item.title}
      </KvText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  tile: {
    width: 90,
    height: 90,
    padding: SPACING_XS,
    gap: SPACING_XS,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: COLOR_GREY_LIGHT,
  },
  logo: { width: 24, height: 24 },
  title: { fontSize: 14, textAlign: 'center' },
});
