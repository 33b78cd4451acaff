import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import mask from '../assets/sphere-mask.png';
import { CustomComponentsKeys } from '../config/CustomComponentsProvider';
import { COLOR_WHITE_DEFAULT } from '../theme/theme';
import { getAbsoluteUrl } from '../ui/links/absoluteUrl';
import { RemoteImage } from '../ui/media/RemoteImage';
import { NewsBadge } from '../ui/NewsBadge';
import { withComponentOverride } from '../ui/withComponentOverride';
import { SphereType } from './SphereType';
import type { SphereLabel } from './sphereType';

type Props = {
  color?: string;
  dimension?: number;
  image?: string | null;
  type?: SphereLabel;
  news?: number;
  style?: StyleProp<ViewStyle>;
  typeAdjustement?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
};

function RoundLogo({
  color,
  dimension = 50,
  image,
  type,
  news = 0,
  style,
  typeAdjustement,
  containerStyle,
}: Props) {
  // A picture may be transparent: once it is there, it lies on white.
  const [shown, setShown] = useState<string | null>();
  const size = { width: dimension, height: dimension };
  return (
    <View style={containerStyle}>
      <View
        style={[
          size,
          styles.circle,
          {
            borderRadius: dimension / 2,
            backgroundColor: image && shown === image ? COLOR_WHITE_DEFAULT : color,
          },
          style,
        ]}
      >
        <RemoteImage
          source={image ? getAbsoluteUrl(image) : mask}
          onLoad={() => setShown(image)}
          contentFit="cover"
          accessible={false}
          style={size}
        />
      </View>
      {news > 0 && <NewsBadge style={styles.news}>{news}</NewsBadge>}
      {!!type && <SphereType type={type} dimension={dimension / 2} style={typeAdjustement} />}
    </View>
  );
}
RoundLogo.displayName = CustomComponentsKeys.SphereLogo;

export const SphereLogo = withComponentOverride(RoundLogo);

const styles = StyleSheet.create({
  circle: { overflow: 'hidden' },
  news: { top: -4, right: -5 },
});
