import type { TranslationTable } from '../translationTable';

/** French texts of the keys that the French table itself lacks. */
export const frShared: TranslationTable = {
  'a-manager-cannot-be-removed-from-org':
    "Un gestionnaire ne peut pas être supprimé de l'organisation, veuillez lui retirer les droits de gestionnaire et réessayer.",
  'authorize_box_docs_bequest-label':
    'Autoriser la conservation de mes documents dans les box des sphères de cette organisation.',
  'authorize_box_docs_bequest-learn-more-description':
    "Si vous l'autorisez, vos documents restent dans les sphères après votre départ d'une sphère ou de l'organisation. Ils sont légués à l'organisation et restent accessibles aux membres.",
  'authorize_box_docs_bequest-learn-more-title':
    'Autoriser la conservation de mes documents dans les box des sphères de cette organisation',
  'authorize_message_bequest-label': 'Autoriser le legs de mes messages pour cette organisation.',
  'authorize_message_bequest-learn-more-description':
    'Si vous autorisez le legs de vos messages, vos publications adressées aux membres deviennent anonymes et restent dans les sphères après votre départ. Vos publications privées sont supprimées et ne peuvent pas être transmises.',
  'authorize_message_bequest-learn-more-title':
    'Autoriser le legs de mes messages pour cette organisation',
  'delete-account-confirmation':
    '⚠️ La suppression de votre compte est irréversible. Souhaitez-vous continuer ?',
  'delete-account-in-progress':
    "Votre demande de suppression a bien été prise en compte. Un e-mail de confirmation a été envoyé à l'adresse associée à ce compte.",
  'delete-account-mail-content':
    'Merci de supprimer le compte @{{login}}\n(code de suppression : {{token}}).',
  'error-error-doesnt-exist-Trune': 'La discussion a été supprimée.',
  'error-msg-bad-ad-login-passwd': 'Mauvais identifiant ou mot de passe.',
  'error-msg-bad-ad-login-passwd-tries-left-s2':
    'Mauvais identifiant ou mot de passe. Il vous reste {{arg-1}} essai(s).',
  'error-msg-bad-login-passwd-tries-left-s2':
    'Mauvais identifiant ou mot de passe. Il vous reste {{arg-1}} essai(s).',
  'join-open-sphere': "Cette sphère est ouverte aux membres de l'organisation",
  'join-open-sphere-click': 'vous pouvez y entrer en cliquant ci-dessous :',
  'make-historic-visible': "Rendre visible l'historique des messages de la sphère.",
  'register-min-characters': '{{count}} caractères min.',
  'reportModal-close': 'fermer',
  'reportModal-report': 'signaler',
  'reportModal-report-message': 'Signaler un message',
  'search-files-not-available':
    "La recherche de fichiers n'est pas disponible dans cette organisation",
  'search-people-not-available':
    "La recherche de personnes n'est pas disponible dans cette organisation",
  'sphereTools-visio-jitsi-download': "Télécharger l'application Jitsi.",
  'sphereTools-visio-jitsi-required':
    "L'application Jitsi est nécessaire pour rejoindre la réunion.",
  'translate-message': 'Traduire le message',
  'trune-warm-welcome': 'Souhaitez-lui la bienvenue. 😃',
  'truneAction-cancel': 'Annuler',
  'truneAction-no': 'Non',
  'truneAction-report': 'Signaler',
  'truneAction-yes': 'Oui',
  vote: {
    one: 'sondage',
    other: 'sondages',
  },
};
