/*
 * Shows a contact from the phone as a group of rows that can be chosen one by one. The first row
 * carries the picture or the initials, the name and the first address; the others carry just an
 * address. The selection works by address, not by contact, so several addresses of one person can
 * be selected at once.
 */
import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import type { PhoneContact } from '../../device/contacts';
import {
  baseStyles,
  COLOR_BLACK_LIGHT,
  COLOR_GREY_SEPARATOR,
  COLOR_WHITE_DEFAULT,
  FONT_BOLD,
  SPACING_M,
} from '../../theme/theme';
import { KvText } from '../../ui/KvText';
import { AddressRow, type Selection } from './AddressRow';
import { getInitials } from './invitableContacts';

const AVATAR = 40;

/** A contact with its first address, and a row for each of its others. */
export function ContactItem({ contact, ...selection }: Selection & { contact: PhoneContact }) {
  const { primary } = useConfigContext().config.color;
  const { id, givenName, familyName, thumbnail, emails } = contact;
  // The contact should have at least one address: the first row is drawn in any case, and would
  // stand for an empty one. The others are React keys, so they must differ.
  const [first = '', ...others] = emails;
  // Trimming removes the space that a missing given or family name leaves. If both are empty, the
  // name is '', its line is left out, and the row's label is the address alone.
  const name = `${givenName} ${familyName}`.trim();
  // The recyclingKey ties the picture to the contact: when a list reuses the view for another one,
  // the former picture is cleared instead of showing until the new one has loaded.
  return (
    <View testID={`contact ${id}`} style={styles.contact}>
      <AddressRow {...selection} address={first} owner={name} style={styles.first}>
        {thumbnail ? (
          <Image source={thumbnail} recyclingKey={id} accessible={false} style={styles.avatar} />
        ) : (
          <View style={styles.avatar}>
            <KvText style={styles.initials}>{getInitials(contact)}</KvText>
          </View>
        )}
        <View style={baseStyles.flex1}>
          {!!name && (
            <KvText numberOfLines={1} style={[styles.name, { color: primary }]}>
              {name}
            </KvText>
          )}
          <KvText numberOfLines={1} style={styles.address}>
            {first}
          </KvText>
        </View>
      </AddressRow>
      {others.map((address) => (
        <AddressRow
          key={address}
          {...selection}
          address={address}
          owner={name}
          style={styles.other}
        >
          <KvText numberOfLines={1} style={[styles.address, baseStyles.flex1]}>
            {address}
          </KvText>
        </AddressRow>
      ))}
    </View>
  );
}

/**
 * The contact draws the line at its bottom, so the rows switch theirs off and the further ones
 * draw a line on top instead. Their left margin equals the avatar plus the row's gap, which lines
 * them up with the name.
 */
const styles = StyleSheet.create({
  contact: { marginHorizontal: SPACING_M, borderBottomWidth: 1, borderColor: COLOR_GREY_SEPARATOR },
  first: { height: 60, borderBottomWidth: 0 },
  other: { marginLeft: AVATAR + SPACING_M, borderTopWidth: 1, borderBottomWidth: 0 },
  avatar: {
    width: AVATAR,
    height: AVATAR,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: AVATAR / 2,
    backgroundColor: COLOR_BLACK_LIGHT,
  },
  initials: { color: COLOR_WHITE_DEFAULT, fontFamily: FONT_BOLD },
  name: { fontSize: 16 },
  address: { fontSize: 12, color: COLOR_BLACK_LIGHT },
});
