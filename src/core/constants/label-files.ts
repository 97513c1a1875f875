/** The label files that come with the app: one for each language, and for some countries one of their own. */
export const LABEL_FILES: readonly string[] =
  `ar bg bs cs cz da de el en en-ae en-at en-au en-be en-bh en-bn en-ca en-ch en-de en-eg en-es en-fj en-fr en-gb en-gt en-ie en-il
  en-it en-kr en-mt en-mu en-my en-no en-nz en-om en-re en-rs en-se en-sg en-za es es-es es-gt es-mx et fi fr fr-be fr-ca fr-cf fr-cg
  fr-ch fr-dz fr-fr fr-gn fr-gq fr-lu fr-ma fr-re gr hr hu id in is it iw ja kk ko lt lv mk nl no pl pt pt-br pt-cv pt-pt ro ru sk sl
  sq sr sv sw th tr uk vi vn zh zh-cn zh-hk zh-mo zh-tw`.split(/\s+/);
