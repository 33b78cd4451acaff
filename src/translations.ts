import type { Locale } from '../core/i18n/locale';
import type { TranslationTable } from '../core/i18n/translationTable';

/** This build's own texts. They win over the catalogues. */
export const customTranslations: Record<Locale, TranslationTable> = {
  fr: {
    'benefits-link': 'Découvrir mes avantages',
    'designed-by': 'Conçu par',
    'homeNav-federation': 'Communautés',
    'join-network-header': 'Rejoindre {{name}}',
    'join-network-modal-ask-join-org': 'Demander à rejoindre cette communauté',
    'join-network-modal-join-org-placeholder':
      "Bonjour, je m'appelle Camille Martin et je souhaite rejoindre {{orgName}}.",
    'join-network-modal-not-org-member':
      'Veuillez indiquer votre prénom et votre nom de famille, ainsi que votre lien avec la communauté ou un membre de la communauté : *',
    'monoselect-placeholder': 'Choisissez une réponse',
    'no-username': "Je n'ai pas d'identifiant",
    'orgform-select-missing-response':
      'Votre communauté n’est pas encore prête. En attendant, découvrez {{app}}, ses avantages sociaux et ses offres de loisirs !',
    privacy: 'Confidentialité',
    'purgatory-intro':
      'Avant de rejoindre la communauté {{app}}, nous avons besoin de quelques informations supplémentaires pour mieux faire connaissance. Après promis, c’est fini !',
    'terms-and-conditions': 'Conditions Générales',
  },
  en: {
    'benefits-link': 'Discover my benefits',
    'designed-by': 'Designed by',
    'no-username': "I don't have username",
    privacy: 'Privacy',
    'terms-and-conditions': 'Terms and conditions',
  },
  de: {
    'benefits-link': 'Meine Vorteile entdecken',
    'designed-by': 'Designed by',
    'no-username': "I don't have username",
    privacy: 'Privatsphäre',
    'terms-and-conditions': 'Geschäftsbedingungen',
  },
};
