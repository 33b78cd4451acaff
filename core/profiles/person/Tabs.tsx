/*
 * Chooses the pages for a person and shows them behind tabs. The about page is always there and
 * comes first; details need at least one custom field, and badges need a truthy `badge` on the
 * profile. If the about page is alone, it is returned without the tab bar.
 */
import { useTranslationContext } from '../../i18n/TranslationProvider';
import type { MiniProfile } from '../../tables/profiles';
import { Badges } from '../badges/Badges';
import type { BadgeOwner } from '../badges/requests';
import { About } from './About';
import { CustomTab } from './CustomTab';
import { Details } from './Details';

/**
 * The login is left out because it is taken from the profile; the remaining props go on to
 * `Badges` unchanged.
 */
type Props = Omit<BadgeOwner, 'login'> & { profile: MiniProfile };

/** The pages that a person has something to show on. One alone needs no tab. */
export function Tabs({ profile, ...context }: Props) {
  const { t } = useTranslationContext();
  const customFields = Object.entries(profile.custom_fields ?? {});
  const about = <About profile={profile} />;
  const tabs = [{ title: t('profile-about'), page: about }];
  if (customFields.length > 0) {
    tabs.push({ title: t('profile-details'), page: <Details customFields={customFields} /> });
  }
  if (profile.badge) {
    tabs.push({ title: t('badges'), page: <Badges {...context} login={profile.person.login} /> });
  }
  return tabs.length > 1 ? <CustomTab tabs={tabs} /> : about;
}
