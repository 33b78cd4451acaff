import type { Locale } from '../locale';
import type { TranslationTable } from '../translationTable';

/** Texts that screens ask for and the three tables lack, by key: French, English, German. */
const texts: Record<string, [fr: string, en: string, de: string]> = {
  'articles-first-screen': ['Revenir au début', 'Back to the start', 'Zurück zum Anfang'],
  'box-leave-folder': [
    'Quitter le dossier {{name}}',
    'Leave the folder {{name}}',
    'Ordner {{name}} verlassen',
  ],
  'calendar-next-month': ['Mois suivant', 'Next month', 'Nächster Monat'],
  'calendar-previous-month': ['Mois précédent', 'Previous month', 'Vorheriger Monat'],
  'color-brightness': ['Luminosité', 'Brightness', 'Helligkeit'],
  'color-number': ['Couleur {{number}}', 'Colour {{number}}', 'Farbe {{number}}'],
  'color-wheel': ['Roue des couleurs', 'Colour wheel', 'Farbkreis'],
  'common-try-again': ['Réessayer', 'Try again', 'Erneut versuchen'],
  'email-address-add': ['Ajouter cette adresse', 'Add this address', 'Diese Adresse hinzufügen'],
  'common-unread': ['Non lu', 'Unread', 'Ungelesen'],
  'error-cannot-open-link': [
    'Impossible d’ouvrir le lien.',
    'Cannot open link',
    'Der Link kann nicht geöffnet werden.',
  ],
  'error-chunk-download-error': [
    'Ce fichier n’a pas pu être téléchargé.',
    'This file could not be downloaded.',
    'Diese Datei konnte nicht heruntergeladen werden.',
  ],
  'error-sphere-max-limit': [
    'Cette organisation a atteint son nombre maximal de sphères.',
    'This organization has reached its maximum number of spheres.',
    'Diese Organisation hat ihre maximale Anzahl an Sphären erreicht.',
  ],
  'event-my-choice-accept': ['Vous participez', 'You are attending', 'Sie nehmen teil'],
  'event-my-choice-decline': ['Vous avez décliné', 'You have declined', 'Sie haben abgesagt'],
  'event-my-choice-none': ['Sans réponse', 'Not answered', 'Nicht beantwortet'],
  'news-count-one': ['{{number}} nouveauté', '{{number}} new item', '{{number}} Neuigkeit'],
  'news-count-other': ['{{number}} nouveautés', '{{number}} new items', '{{number}} Neuigkeiten'],
  'record-unreadable': [
    'Ce contenu ne peut pas être affiché.',
    'This content cannot be shown.',
    'Dieser Inhalt kann nicht angezeigt werden.',
  ],
  'feed-new-post': ['Nouveau message', 'New post', 'Neuer Beitrag'],
  'home-after-text': [
    'Terminez d’abord votre texte, puis ouvrez « {{tab}} ».',
    'Finish your text first, then open “{{tab}}”.',
    'Beenden Sie zuerst Ihren Text und öffnen Sie dann „{{tab}}“.',
  ],
  organization: ['Organisation', 'Organization', 'Organisation'],
  photo: ['Photo', 'Photo', 'Foto'],
  'profile-change-picture': ['Changer de photo', 'Change picture', 'Bild ändern'],
  'profile-verified': ['Personne certifiée', 'Verified person', 'Verifizierte Person'],
  'picture-number': ['Image {{number}}', 'Picture {{number}}', 'Bild {{number}}'],
  'reactions-total': ['Réactions : {{total}}', 'Reactions: {{total}}', 'Reaktionen: {{total}}'],
  sphere: ['Sphère', 'Sphere', 'Sphäre'],
  'survey-satisfaction-0': ['Pas du tout satisfait', 'Not satisfied at all', 'Gar nicht zufrieden'],
  'survey-satisfaction-1': ['Peu satisfait', 'Not very satisfied', 'Wenig zufrieden'],
  'survey-satisfaction-2': ['Satisfait', 'Satisfied', 'Zufrieden'],
  'survey-satisfaction-3': ['Très satisfait', 'Very satisfied', 'Sehr zufrieden'],
  video: ['Vidéo', 'Video', 'Video'],
};

const column = (index: 0 | 1 | 2): TranslationTable =>
  Object.fromEntries(Object.entries(texts).map(([key, row]) => [key, row[index]]));

export const additions: Record<Locale, TranslationTable> = {
  fr: column(0),
  en: column(1),
  de: column(2),
};
