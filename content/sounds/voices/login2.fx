# Hm, it has been a while.
loudness -16
room .08
say professor hm
say professor nyaa at=.42 pitch=1.15
